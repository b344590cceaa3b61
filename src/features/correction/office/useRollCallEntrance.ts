import { whileLoading } from '@/core/notices'
import { openPage, useGoOn } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { atOffice, linkedOffice } from './linkedOffice'

/** Leads to the roll call, by way of the link to an office where there is none yet. */
export function useRollCallEntrance() {
  const goOn = useGoOn()
  const { run } = useAction(async () => {
    if (!store.familyinfo.id) return openPage('pages/login/login', { type: 'back' })
    try {
      const office = await whileLoading(linkedOffice, { title: '正在加载' })
      await goOn(() =>
        office
          ? openPage('pages/shejiao/location', atOffice(office))
          : openPage('pages/shejiao/related_id', { type: 'bind' }),
      )
    } catch (failure) {
      tellFailure(failure)
    }
  })
  return run
}
