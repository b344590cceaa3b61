import { Camera } from '@capacitor/camera'
import type { PermissionState } from '@capacitor/core'
import { Geolocation } from '@capacitor/geolocation'
import { LocalNotifications } from '@capacitor/local-notifications'
import { Contacts } from '@capacitor-community/contacts'
import { AndroidSettings, IOSSettings, NativeSettings } from 'capacitor-native-settings'
import { device, onPhone } from './device'
import { analysis } from './vendors'

type Permission = 'camera' | 'microphone' | 'photos' | 'location' | 'contacts' | 'notices'

const questions: Record<Permission, () => Promise<PermissionState | 'limited'>> = {
  camera: async () => (await Camera.requestPermissions({ permissions: ['camera'] })).camera,
  microphone: askForMicrophone,
  // Android wants no leave for photos, and the plug-in would never answer.
  photos: async () =>
    device.platform === 'android'
      ? 'granted'
      : (await Camera.requestPermissions({ permissions: ['photos'] })).photos,
  // People may tell Android apps roughly where they are, and that does.
  location: async () => (await Geolocation.requestPermissions()).coarseLocation,
  contacts: async () => (await Contacts.requestPermissions()).contacts,
  // Android would ask those who have said no once more, at the next start.
  notices: async () => {
    const { display } = await LocalNotifications.checkPermissions()
    return display === 'prompt' ? (await LocalNotifications.requestPermissions()).display : display
  },
}

/** No plug-in asks for it, but the web view does. */
async function askForMicrophone(): Promise<PermissionState> {
  try {
    const sound = await navigator.mediaDevices.getUserMedia({ audio: true })
    for (const track of sound.getTracks()) track.stop()
  } catch (failure) {
    // One that is in use, or broken, is no matter of permissions.
    if ((failure as Error).name === 'NotAllowedError') return 'denied'
  }
  return 'granted'
}

/** True when the user has allowed it, now or earlier. The phone asks only once; later `showSettings` helps. */
export async function askPermission(permission: Permission): Promise<boolean> {
  if (!onPhone) return (await import('./simulated/settings')).isAllowed(permission)
  const state = await questions[permission]().catch(() => 'denied')
  return state === 'granted' || state === 'limited'
}

/** Whether the phone finds out where it is at all, whatever this app may do. */
export const isLocationOn = async () =>
  !onPhone ||
  Geolocation.checkPermissions().then(
    () => true,
    () => false,
  )

const androidPages = { app: AndroidSettings.ApplicationDetails, location: AndroidSettings.Location }

/** The phone's own settings: what this app may do. Android also opens those for its location. */
export async function showSettings(page: keyof typeof androidPages = 'app') {
  if (!onPhone) return (await import('./simulated/settings')).showSettings()
  await NativeSettings.open({ optionAndroid: androidPages[page], optionIOS: IOSSettings.App })
}

/** Android: whether a call may show above other apps. A phone that cannot tell counts as allowing it. */
export const checkOverlaysPermission = () => granted(analysis.checkOverlaysPermission())
export const startOverlaysPermission = () => analysis.startOverlaysPermission()

/** Android: whether the app keeps running while the screen is off. */
export const checkBatteryOptimization = () => granted(analysis.checkBatteryOptimization())
export const ignoreBatteryOptimization = () => analysis.ignoreBatteryOptimization()

const granted = (answer: Promise<{ granted: boolean }>) =>
  answer.then(
    ({ granted }) => granted,
    () => true,
  )
