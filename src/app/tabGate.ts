import { events } from '@/core/events'
import { openPage, switchTab, type TabRoute, tabBar, topRoute } from '@/core/pages'
import { store } from '@/core/store'

/**
 * Every tap on a tab passes here. Signed out it leads to the sign-in page; the book shop, where there is one, is
 * opened by the page that first asks the server whether a mini program serves it instead.
 */
export function tapTab(route: TabRoute, next: () => void = () => {}) {
  const top = topRoute()
  tabBar.earlyTap = undefined
  if (!store.familyinfo.id) {
    if (top !== 'pages/login/login') void openPage('pages/login/login').then(next)
    return
  }
  if (route === top) return
  if (route !== 'pages/shop/books') return void switchTab(route).then(next)
  if (!store.hasHomeShop) return
  const tap = { pagePath: route, next }
  const isHeard = events.emit(top === 'pages/my/my' ? 'openMyMailTips' : 'openMailTips', tap)
  if (!isHeard) tabBar.earlyTap = tap
}
