import { events, type TabTap } from '@/core/events'
import { whileLoading } from '@/core/notices'
import { switchTab, type TabRoute, useGoOn } from '@/core/pages'
import { api } from '@/core/server'
import { useAction } from '@/core/use'
import { popupAlterHtml } from '@/ui'
import { openMiniProgram } from '@/ui/banners'

const offerMiniProgram = ({ title, content }: { title?: string; content?: string }) =>
  popupAlterHtml.show({
    title,
    msg: content,
    successLabel: '进入小程序',
    success(close) {
      openMiniProgram()
      close()
    },
  })

/** The book shop's tab, tapped from here: a mini program serves it where the server says so, else its own page. */
export function useBookShop() {
  const goOn = useGoOn()
  const { run: open } = useAction(async ({ pagePath, next }: TabTap) => {
    const reply = await whileLoading(() => api.common.getMailTips({ type: '6' })).catch(() => undefined)
    const tip = reply?.result
    await goOn(() => (tip?.id ? offerMiniProgram(tip) : switchTab(pagePath as TabRoute).finally(next)))
  })
  events.on('openMyMailTips', open)
}
