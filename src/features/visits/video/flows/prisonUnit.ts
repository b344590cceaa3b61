import { api, type OpenedUnit } from '@/core/server'
import { store } from '@/core/store'
import { passes, popupAlterHtml } from '@/ui'
import { closedFor } from './openTime'

/** Some units want a text to be read first; true once that is confirmed. */
const acknowledged = (text: string) =>
  new Promise<boolean>((answer) => {
    const success = (close: () => void) => {
      answer(true)
      close()
    }
    popupAlterHtml.show(
      { title: '温馨提示', msg: text, cancelLabel: null, successLabel: '我已了解', success },
      () => answer(false),
    )
  })

export async function admits({ syouid, syouname, reminder }: OpenedUnit) {
  if (reminder && !(await acknowledged(reminder))) return false
  return passes(async () => (await unserved(syouid, syouname)) ?? closedFor(syouid), '网络连接失败')
}

async function unserved(syoufk: string, name: string) {
  const phone = store.familyinfo.phone ?? ''
  const { result } = await api.familyphone.check_syou_open_status({ syoufk, phone })
  return ['Y', 'W'].includes(result.isopen) ? undefined : `${name}尚未开通视讯电话预约服务,请重新选择`
}
