import { Geolocation } from '@capacitor/geolocation'
import { NativeGeocoder } from '@capgo/nativegeocoder'
import { toGcj02 } from './chinaMaps'
import { onPhone } from './device'

export interface Address {
  province: string
  city: string
  district: string
  street: string
  streetNum: string
}

export interface Place {
  longitude: number
  latitude: number
  /** Missing when the phone knows the position only. */
  address?: Address
}

/** "gcj02" is what maps in China are drawn in; "wgs84" is what the satellites say. */
export async function locate(coordinates: 'gcj02' | 'wgs84'): Promise<Place> {
  const place = onPhone ? await askPhone() : (await import('./simulated/place')).place()
  return coordinates === 'gcj02' ? { ...place, ...toGcj02(place) } : place
}

const patience = { enableHighAccuracy: true, timeout: 15_000, maximumAge: 60_000 }

const askBrowserView = () =>
  new Promise<GeolocationPosition>((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(resolve, reject, patience),
  )

async function askPhone(): Promise<Place> {
  // The plug-in wants Google's services, which many phones in China lack; the browser view does without them.
  const { coords } = await Geolocation.getCurrentPosition(patience).catch(askBrowserView)
  const { longitude, latitude } = coords
  return { longitude, latitude, address: await addressAt({ longitude, latitude }) }
}

async function addressAt(position: { longitude: number; latitude: number }): Promise<Address | undefined> {
  const found = await NativeGeocoder.reverseGeocode({
    ...position,
    defaultLocale: 'zh_CN',
    maxResults: 1,
  }).catch(() => undefined)
  const place = found?.addresses[0]
  if (!place) return undefined
  return {
    province: place.administrativeArea,
    city: place.locality || place.subAdministrativeArea,
    district: place.subLocality,
    street: place.thoroughfare,
    streetNum: place.subThoroughfare,
  }
}
