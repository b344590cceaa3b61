export { backAtTab, closeOnBack, pressBack } from './back'
export { isAfterCall, isCallScreen, isRingingScreen, isWaitingRoom, waitingRoom } from './callScreens'
export { fieldChoice, type HandOver, handBack, onChosen, storedChoice } from './choice'
export { default as ErrorBoundary } from './ErrorBoundary.vue'
export { followHistory } from './history'
export {
  onBackPress,
  onHide,
  onLoad,
  onPullDownRefresh,
  onReachBottom,
  onShow,
  onUnload,
  useGoOn,
  useInSight,
  useSnapshot,
  useToTop,
} from './hooks'
export { laterPart } from './loading'
export { default as PageStack } from './PageStack.vue'
export { attachLater, attachPages, forEverybody, forFamilies } from './screens'
export { useJustOpened } from './secondTap'
export { startPages } from './session'
export {
  closePages,
  goBack,
  isPageOpen,
  isTab,
  openPage,
  openPath,
  refreshBelow,
  relaunch,
  relaunchHome,
  replacePage,
  returnTo,
  routeBelow,
  supersede,
  switchTab,
  switchToHome,
  switchToMy,
  topRoute,
} from './stack'
export { default as TabPane } from './TabPane.vue'
export { setTabBarCount, tabBar } from './tabBar'
export type { Pages, Query, Route, Screen, Screens, TabRoute } from './types'
export { onVouched, useIsVouched, vouched } from './vouched'
