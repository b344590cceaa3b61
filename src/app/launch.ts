import { watchEffect } from 'vue'
import { events } from '@/core/events'
import { followHistory, startPages } from '@/core/pages'
import { globalData, store } from '@/core/store'
import { device, lockPortrait, readDevice, restartApp } from '@/platform/device'
import { onBackground, watchForeground } from '@/platform/foreground'
import { installedApps, watchInstalledApps } from '@/platform/installedApps'
import { MeetingModule } from '@/platform/meetingModule'
import { startBelowStatusBar } from '@/platform/statusBar'
import { undoStretch } from '@/platform/textSize'
import { followBackKey } from './backKey'
import { keepMeetingSignedIn } from './meeting'
import { attachFeatures } from './pages'
import { followPanel } from './panel'
import { followPushes } from './push'
import { followVisitCalls } from './visits'

/** Height of a top bar below the status bar, in CSS pixels. */
const barHeight = 52

export async function launch() {
  await readDevice()
  describePhone()
  startRun()
  answerEvents()
  void startBelowStatusBar()
  watchForeground()
  onBackground(() => {
    store.advertFlag = true
  })

  attachFeatures()
  followBackKey()
  await startPages()
  followHistory()
  followPushes()
}

/** What can wait until the first page has been drawn. */
export function settleIn() {
  void lockPortrait()
  void watchInstalledApps()
  followVisitCalls()
  followPanel()
  keepMeetingSignedIn()
}

function describePhone() {
  undoStretch(document.getElementById('app')!)
  const { statusBarHeight, screenWidth, screenHeight, platform } = device
  Object.assign(globalData, { navHeight: statusBarHeight + barHeight, screenWidth, screenHeight, platform })
  watchEffect(() => {
    document.documentElement.style.setProperty('--reading-size', `${store.fontSize / 100}rem`)
  })
}

function startRun() {
  store.communityDuration = {}
  store.isNewRegister = false
  globalData.versionName = store.versionName ?? ''
  store.versionName = device.appVersion
}

function answerEvents() {
  events.on('routerPathTo', (path) => {
    store.isInCommunity = Boolean(store.userinfo.communityUserId) && path.includes('community')
  })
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
