import { events } from '@/core/events'
import { keptForFamily, store } from '@/core/store'
import { prepareAccounts } from '@/features/account'
import { setUserViewPath } from '@/features/community/usage'
import { forgetUsedFaces } from '@/features/family/realName'
import { inFlightServices } from '@/features/money/payment'
import { device, lockPortrait, restartApp } from '@/platform/device'
import { removeLeftFiles } from '@/platform/files'
import { installedApps, watchInstalledApps } from '@/platform/installedApps'
import { clickByKeys, keepLineInSight } from '@/platform/keyboard'
import { MeetingModule } from '@/platform/meetingModule'
import { closeWebView } from '@/platform/webView'
import { followZoom } from '@/platform/zoom'
import { pushesAllowed } from './launch'
import { keepMeetingSignedIn } from './meeting'
import { followPanel } from './panel'
import { followPushes } from './push'
import { followVisitCalls } from './visits'

/** What lives as long as the app but can wait until its first page has been drawn. */
export function settleIn() {
  answerEvents()
  keepLineInSight()
  clickByKeys()
  followZoom()
  void lockPortrait()
  void watchInstalledApps()
  void removeLeftFiles()
  prepareAccounts()
  followPushes(pushesAllowed)
  followVisitCalls()
  followPanel()
  forgetUsedFaces()
  watchOverPostcard()
  bringEventsInStep()
  keepMeetingSignedIn()
  nameServices()
}

/** Each is loaded where people pay for the other one. */
function nameServices() {
  inFlightServices.deposit = async () => (await import('@/features/money/depositPayment')).depositOrders
  inFlightServices.callBill = async () => (await import('@/features/phone/callBills')).billOrders
}

/** Only the code of postcards drops the pictures of one, and a sign-out may come before people open its pages. */
function watchOverPostcard() {
  const { postPositiveImage: photo, modPostPositiveImage: orderedPhoto, postcardLocalBackImage: back } = store
  if (!photo.url && !orderedPhoto.url && !back) return
  import('@/features/post/postcards').catch((failure) =>
    console.warn('A postcard is not watched over', failure),
  )
}

/**
 * Only the code of countdown days and notes knows what the last run left open. An iPhone ends the app as soon as people
 * allow it the calendar.
 */
function bringEventsInStep() {
  if (!keptForFamily<unknown[]>('doubts').read()?.length) return
  import('@/features/days/phoneEvents').catch((failure) =>
    console.warn('The phone’s calendar may differ from the days and notes', failure),
  )
}

function answerEvents() {
  events.on('routerPathTo', (path) => {
    store.isInCommunity = Boolean(store.userinfo.communityUserId) && path.includes('community')
    if (store.isInCommunity) void setUserViewPath(path)
  })
  // A page that opens beneath a web page, a call above all, must be seen.
  events.on('routerPathTo', closeWebView)
  events.on('ywlogout', async () => {
    await MeetingModule.meetingLogout().catch(() => {})
    store.ywlogin = 'no'
    restartApp()
  })
  events.on('hasPayApp', () => {
    if (device.platform !== 'android') return
    store.isWxExist = installedApps.wechat
    store.isAliPayExist = installedApps.alipay
    store.isDouYin = installedApps.douyin
  })
}
