import { events, type TabTap } from '@/core/events'
import { orElse, whileLoading } from '@/core/notices'
import { onLoad, onShow, openPage, switchTab, type TabRoute, tabBar, useGoOn, useInSight } from '@/core/pages'
import { api, askServer, endpointTable, type Tip } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { openMiniProgram } from '@/ui/banners'

/** Letters and books are served by WeChat's mini program where the server names one, else by the app's own pages. */
function useService(openThere: (tip: Tip) => unknown = openMiniProgram) {
  const goOn = useGoOn()
  return async (openOwn: () => unknown) => {
    const reply = await whileLoading(() => api.common.getMailTips({ type: '6' })).catch(orElse(undefined))
    const tip = reply?.result
    await goOn(() => (tip?.id ? openThere(tip) : openOwn()))
  }
}

export function useLetterService() {
  const openService = useService()
  return useAction(() => openService(() => openPage('pages/home/home')))
}

/** A tap on the book shop's tab is answered by the page that people tap it on. */
export function useShopTaps(event: 'openMailTips' | 'openMyMailTips', openThere?: (tip: Tip) => unknown) {
  const openService = useService(openThere)
  const { run: open } = useAction(({ pagePath, next }: TabTap) =>
    openService(() => switchTab(pagePath as TabRoute).finally(next)),
  )
  events.on(event, open)

  const isInSight = useInSight()
  onLoad(() => {
    const tap = tabBar.earlyTap
    tabBar.earlyTap = undefined
    if (tap && isInSight()) void open(tap)
  })
}

interface Shop {
  flag: boolean
  name?: string
}

/** The tab of the book shop is there for those whom the server lets in. */
export function useShopTab() {
  useShopTaps('openMailTips')
  onShow(async () => {
    const { id } = store.familyinfo
    if (!id) return
    const url = `${endpointTable.isShowShop}?type=index`
    const reply = await askServer<Shop | null>(url).catch(() => undefined)
    if (!reply || id !== store.familyinfo.id) return
    store.hasHomeShop = reply.result?.flag === true
    if (reply.result?.name) tabBar.shopName = reply.result.name
  })
}
