import { api, type Failure, onThisPage } from '@/core/server'

export const noServer = (): Failure => ({ status: 0, message: '无可用的远程单位地址' })

/** A unit's own server for remote meetings, as the main server names it. */
export const serverOf = (syoufk: string) =>
  onThisPage(
    api.common.get_remote_syou_url({ syoufk, type: 'ycService' }).then(({ result }) => {
      const [first] = result ?? []
      if (!first?.url) throw noServer()
      return { url: first.url, name: first.syouname ?? '' }
    }),
  )
