import { watchEffect } from 'vue'
import { events } from '@/core/events'
import { followHistory, startPages } from '@/core/pages'
import { globalData, store } from '@/core/store'
import { tidyKeptFamily } from '@/features/account'
import { cleanLocal } from '@/features/community/usage'
import { device, readDevice } from '@/platform/device'
import { beginDrawing } from '@/platform/firstDrawing'
import { onBackground, watchForeground } from '@/platform/foreground'
import { undoStretch } from '@/platform/textSize'
import { followBackKey } from './backKey'
import { attachFeatures } from './pages'

/** Height of a top bar below the status bar, in CSS pixels. */
const barHeight = 52

/** Home may allow them before anybody has settled in who receives them. */
export const pushesAllowed = new Promise<void>((allow) => events.once('initPushReciver', () => allow()))

/** Only what the first page needs; everything else follows in `settle.ts`. */
export async function launch() {
  beginDrawing()
  await readDevice()
  describePhone()
  startRun()
  watchForeground()
  onBackground(() => {
    store.advertFlag = true
  })

  attachFeatures()
  followBackKey()
  await startPages()
  followHistory()
}

function describePhone() {
  undoStretch(document.getElementById('app')!)
  const { statusBarHeight, screenWidth, screenHeight, platform } = device
  Object.assign(globalData, { navHeight: statusBarHeight + barHeight, screenWidth, screenHeight, platform })
  watchEffect(() => {
    document.documentElement.style.setProperty('--chosen-size', `${store.fontSize / 100}rem`)
  })
}

function startRun() {
  tidyKeptFamily()
  cleanLocal()
  globalData.versionName = store.versionName ?? ''
  store.versionName = device.appVersion
}
