import { events } from '@/core/events'
import { switchTab, type TabRoute } from '@/core/pages'
import { api } from '@/core/server'
import { useAction } from '@/core/use'
import { popupAlterHtml } from '@/ui'
import { openMiniProgram } from '@/ui/banners'

/** The book shop's tab, tapped from here: a mini program serves it where the server says so, else its own page. */
export function useBookShop() {
  const { run: open } = useAction(async ({ pagePath, next }: { pagePath: string; next: () => void }) => {
    const reply = await api.common.getMailTips({ type: '6' }).catch(() => undefined)
    const tip = reply?.result
    if (!tip?.id) return switchTab(pagePath as TabRoute).finally(next)
    popupAlterHtml.show({
      title: tip.title,
      msg: tip.content,
      successLabel: '进入小程序',
      success(close) {
        openMiniProgram()
        close()
      },
    })
  })
  events.on('openMyMailTips', open)
}
