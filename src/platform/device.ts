import { App } from '@capacitor/app'
import { Capacitor } from '@capacitor/core'
import { Device } from '@capacitor/device'
import { ScreenOrientation } from '@capacitor/screen-orientation'
import { KeepAwake } from '@capacitor-community/keep-awake'
import { version } from '../../package.json'

const simulatedPlatform = 'simulated-platform'
const simulatedBrand = 'simulated-brand'
const simulatedLimit = 'simulated-largest-upload'

/** False in a browser, where the phone's abilities are simulated. */
export const onPhone = Capacitor.isNativePlatform()

/** What is known of the phone; complete once `readDevice` has ended, at launch. */
export const device = {
  platform: 'android' as 'android' | 'ios',
  osVersion: '',
  appVersion: version,
  /** As its maker writes it: "OPPO", "samsung", "vivo", "Xiaomi" … */
  brand: '',
  model: '',
  /** How far the phone's status bar reaches into the page, in CSS pixels. */
  statusBarHeight: 0,
  screenWidth: 0,
  screenHeight: 0,
  /**
   * Bytes. A file crosses to the phone's native side as one text, and takes there four times its size of the memory
   * that an app may have: 192 MB on a cheap phone. A browser has no such limit.
   */
  largestUpload: onPhone ? 40_000_000 : Number.POSITIVE_INFINITY,
}

/** Reads the phone's record; what cannot be read keeps its default. */
export async function readDevice() {
  const ios = onPhone ? Capacitor.getPlatform() === 'ios' : localStorage.getItem(simulatedPlatform) === 'ios'
  device.platform = ios ? 'ios' : 'android'
  device.statusBarHeight = safeAreaTop()
  device.screenWidth = document.getElementById('app')?.clientWidth || window.innerWidth
  device.screenHeight = window.innerHeight

  if (!onPhone) {
    window.addEventListener('sandbox:platform', (event) => {
      event.preventDefault()
      simulatePhone((event as CustomEvent).detail)
    })
    device.osVersion = ios ? '14' : '11'
    device.brand = localStorage.getItem(simulatedBrand) ?? ''
    device.largestUpload = Number(localStorage.getItem(simulatedLimit)) || device.largestUpload
    device.model = ios ? 'Simulated iPhone' : 'Simulated Android phone'
    return
  }
  try {
    const [info, app] = await Promise.all([Device.getInfo(), App.getInfo()])
    device.osVersion = info.osVersion
    // Android 7 keeps two bytes for each letter.
    if (device.platform === 'android' && Number.parseInt(info.osVersion, 10) < 8) device.largestUpload /= 2
    device.brand = info.manufacturer
    device.model = info.model
    device.appVersion = app.version
  } catch (failure) {
    console.warn('The phone told nothing about itself', failure)
  }
}

function safeAreaTop() {
  const probe = document.createElement('div')
  probe.style.cssText = 'position: fixed; height: env(safe-area-inset-top, 0px)'
  document.body.append(probe)
  const { height } = probe.getBoundingClientRect()
  probe.remove()
  return height
}

interface SimulatedPhone {
  platform: 'android' | 'ios'
  brand?: string
  largestUpload?: number
}

/** The browser plays the other kind of phone from now on, which takes a new start. */
function simulatePhone({ platform, brand = '', largestUpload = 0 }: SimulatedPhone) {
  localStorage.setItem(simulatedPlatform, platform)
  localStorage.setItem(simulatedBrand, brand)
  localStorage.setItem(simulatedLimit, String(largestUpload))
  restartApp()
}

/** Starts afresh at the first page, as if the app had been closed. */
export function restartApp() {
  sessionStorage.clear()
  history.replaceState(null, '', import.meta.env.BASE_URL)
  location.reload()
}

/** Ends the app. iPhones know no such thing: there it stays open. */
export async function quitApp() {
  if (onPhone) return device.platform === 'android' ? App.exitApp() : undefined
  await showHomeScreen('应用已退出')
  restartApp()
}

/** Sends the app to the background, as the phone's home key does. */
export async function minimizeApp() {
  if (onPhone) return device.platform === 'android' ? App.minimizeApp() : undefined
  await showHomeScreen('应用在后台运行')
}

const showHomeScreen = async (text: string) =>
  (await import('./simulated/otherApp')).openOtherApp('手机桌面', text)

/** A browser without the right to turn the screen leaves it as it is. */
export async function lockPortrait() {
  await ScreenOrientation.lock({ orientation: 'portrait-primary' }).catch(() => {})
}

/** The screen does not switch itself off until the returned function is called; where that is known at all. */
export function keepScreenOn() {
  const asked = KeepAwake.keepAwake().catch(() => {})
  return () => void asked.then(() => KeepAwake.allowSleep()).catch(() => {})
}
