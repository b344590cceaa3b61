import { events, type TabTap } from '@/core/events'
import { whileLoading } from '@/core/notices'
import { onShow, openPage, switchTab, type TabRoute, tabBar, useGoOn } from '@/core/pages'
import { api, endpointTable, http5 } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { openMiniProgram } from '@/ui/banners'

/** Letters and books are served by WeChat's mini program where the server names one, else by the app's own pages. */
async function openService(openOwn: () => unknown) {
  const tip = await whileLoading(() => api.common.getMailTips({ type: '6' })).catch(() => undefined)
  if (tip?.result?.id) openMiniProgram()
  else await openOwn()
}

export function useLetters() {
  const goOn = useGoOn()
  return useAction(() => openService(() => goOn(() => openPage('pages/home/home'))))
}

interface Shop {
  flag: boolean
  name?: string
}

/** The tab of the book shop is there for those whom the server lets in. */
export function useShopTab() {
  onShow(async () => {
    const { id } = store.familyinfo
    if (!id) return
    const url = `${endpointTable.isShowShop}?type=index`
    const reply = await http5<Shop>(url, {}, { method: 'POST' }, id).catch(() => undefined)
    if (!reply || id !== store.familyinfo.id) return
    const { flag, name } = reply.result
    store.hasHomeShop = flag === true
    if (name) tabBar.shopName = name
  })

  const { run: open } = useAction(({ pagePath, next }: TabTap) =>
    openService(() => switchTab(pagePath as TabRoute).then(next)),
  )
  events.on('openMailTips', open)
}
