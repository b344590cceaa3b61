import { endpointTable, serverToday } from '@/core/server'
import { store } from '@/core/store'
import { type Home, tellAtHome } from '../home'
import MarketingOffer, { type MarketingItem } from './MarketingOffer.vue'
import { isDue } from './periods'

interface GuidedPage {
  path: string
  computerSecurity: { module: string; isComputerSecurity: boolean }[]
}

/** The phone keeps a list of the guides that are shown once; there is none before the first of them. */
function hasSeenEntranceGuide() {
  try {
    const pages: GuidedPage[] = JSON.parse(localStorage.getItem('calendarRouters') ?? '[]')
    const guides = pages.find(({ path }) => path === 'pages/index/home')?.computerSecurity ?? []
    return guides.some(({ module, isComputerSecurity }) => module === 'entrance' && isComputerSecurity)
  } catch {
    return false
  }
}

/** The pop-ups whose period has come, one after the other. `afterwards` follows the last that was closed. */
export async function showMarketing(home: Home, own: { isRestartAsked(): boolean; afterwards(): unknown }) {
  async function offer(items: MarketingItem[]) {
    const due = items.filter(
      ({ id, popUpBackground, popUpPeriod }) =>
        popUpBackground && isDue(popUpPeriod, store.methodtx[id], serverToday()),
    )
    for (const item of due) await home.ask({ rank: 'offer', view: MarketingOffer, props: { item } })
    if (due.length) own.afterwards()
  }

  if (!store.familyinfo.id) return
  try {
    const items = (await home.find<{ date?: MarketingItem[] }>(endpointTable.getMyBanner, { type: '2' }))
      ?.date
    if (!items?.length) return void (hasSeenEntranceGuide() && own.afterwards())
    if (!own.isRestartAsked()) void offer(items)
  } catch (failure) {
    tellAtHome(failure)
  }
}
