import { Geolocation } from '@capacitor/geolocation'
import { NativeGeocoder } from '@capgo/nativegeocoder'
import { device, onPhone } from './device'

export interface Address {
  province: string
  city: string
  district: string
  street: string
  streetNum: string
}

/** As the satellites say it; maps in China are drawn otherwise (`toGcj02`). */
export interface Place {
  longitude: number
  latitude: number
  /** Missing when the phone knows the position only. */
  address?: Address
}

const patience = { enableHighAccuracy: true, timeout: 15_000, maximumAge: 60_000 }
const refused = 'OS-PLUG-GLOC-0003'

/** Where the phone is, without an address. */
export async function locate(): Promise<Place> {
  if (!onPhone) return (await import('./simulated/place')).position()
  const { coords } = await Geolocation.getCurrentPosition(patience).catch((failure) => {
    // The web view would ask people once more, and Android allows two questions in all.
    if (device.platform === 'ios' || failure.code === refused) throw failure
    // It may find phones without Google's services, of which there are many in China.
    return askWebView()
  })
  return { longitude: coords.longitude, latitude: coords.latitude }
}

const askWebView = () =>
  new Promise<GeolocationPosition>((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(resolve, reject, patience),
  )

/**
 * What the phone calls a place, if it knows. On Android all other native calls wait meanwhile, however long it takes:
 * only for those who need an address.
 */
export async function addressAt({ longitude, latitude }: Place): Promise<Address | undefined> {
  if (!onPhone) return (await import('./simulated/place')).address
  const found = await NativeGeocoder.reverseGeocode({
    longitude,
    latitude,
    defaultLocale: 'zh-CN',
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
