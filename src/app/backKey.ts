import { showToast } from '@/core/notices'
import { backAtTab, pressBack } from '@/core/pages'
import { onBackKey } from '@/platform/backKey'
import { quitApp } from '@/platform/device'

const quickEnough = 2000

/** On a tab page a second press soon after the first quits the app. */
export function followBackKey() {
  let firstPress = 0
  onBackKey(pressBack)
  backAtTab.listen(() => {
    const now = Date.now()
    if (now - firstPress < quickEnough) return quitApp()
    firstPress = now
    showToast('再按一次退出应用')
  })
}
