import { showToast } from '@/core/notices'
import { openPage, type Route, useGoOn } from '@/core/pages'
import { store } from '@/core/store'
import { pause, useAction } from '@/core/use'

const toRead = 500

/** Opens a part of the letter service; whoever is not signed in comes to the sign-in first, and back from there. */
export function useEntry() {
  const goOn = useGoOn()
  return useAction(async (route: Route) => {
    if (store.familyinfo.phone) return openPage(route)
    showToast('请先登录')
    await pause(toRead)
    await goOn(() => openPage('pages/login/login', { type: 'back' }))
  }).run
}
