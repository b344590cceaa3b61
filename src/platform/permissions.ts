import { Camera } from '@capacitor/camera'
import type { PermissionState } from '@capacitor/core'
import { Geolocation } from '@capacitor/geolocation'
import { LocalNotifications } from '@capacitor/local-notifications'
import { Contacts } from '@capacitor-community/contacts'
import { AndroidSettings, IOSSettings, NativeSettings } from 'capacitor-native-settings'
import { onPhone } from './device'
import { analysis, shortVideos } from './vendors'

type Permission = 'camera' | 'microphone' | 'photos' | 'location' | 'contacts' | 'notices'

const questions: Record<Permission, () => Promise<PermissionState | 'limited'>> = {
  camera: async () => (await Camera.requestPermissions({ permissions: ['camera'] })).camera,
  // The recorder's own module asks for the camera in the same breath.
  microphone: async () => ((await shortVideos.checkPermissionAV()).granted ? 'granted' : 'denied'),
  photos: async () => (await Camera.requestPermissions({ permissions: ['photos'] })).photos,
  // It fails while the phone locates nobody at all. That is no matter of this app's permissions.
  location: () =>
    Geolocation.requestPermissions().then(
      ({ location }) => location,
      () => 'granted',
    ),
  contacts: async () => (await Contacts.requestPermissions()).contacts,
  notices: async () => (await LocalNotifications.requestPermissions()).display,
}

/** True when the user has allowed it, now or earlier. The phone asks only once; later `showSettings` helps. */
export async function askPermission(permission: Permission): Promise<boolean> {
  if (!onPhone) return (await import('./simulated/settings')).isAllowed(permission)
  const state = await questions[permission]().catch(() => 'denied')
  return state === 'granted' || state === 'limited'
}

const settingsPages = {
  app: { optionAndroid: AndroidSettings.ApplicationDetails, optionIOS: IOSSettings.App },
  location: { optionAndroid: AndroidSettings.Location, optionIOS: IOSSettings.LocationServices },
}

/** The phone's own settings: what this app may do, or whether the phone is located at all. */
export async function showSettings(page: keyof typeof settingsPages = 'app') {
  if (!onPhone) return (await import('./simulated/settings')).showSettings()
  await NativeSettings.open(settingsPages[page])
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
