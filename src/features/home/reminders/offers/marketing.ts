import { endpointTable, rowsOf, serverToday } from '@/core/server'
import { store } from '@/core/store'
import { getRuleMapValue } from '@/features/days/guides'
import { type Home, tellAtHome } from '../home'
import MarketingOffer, { type MarketingItem } from './MarketingOffer.vue'
import { isDue } from './periods'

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
    const found = await home.find<{ date?: MarketingItem[] }>(endpointTable.getMyBanner, { type: '2' })
    const items = rowsOf(found?.date)
    if (!items.length) {
      const guide = getRuleMapValue('entrance', 'pages/index/home')
      return void (guide?.isComputerSecurity && own.afterwards())
    }
    if (!own.isRestartAsked()) void offer(items)
  } catch (failure) {
    tellAtHome(failure)
  }
}
