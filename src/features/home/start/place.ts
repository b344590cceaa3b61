import { askServer, endpointTable, tellFailure } from '@/core/server'
import { globalData, store } from '@/core/store'
import { toGcj02 } from '@/platform/chinaMaps'
import { device } from '@/platform/device'
import { addressAt, locate, type Place } from '@/platform/location'
import { getNetworkType } from '@/platform/network'
import { isHomeInSight } from './alive'

/** Services write these where they know nothing. */
const known = (part?: string) => (part && !['null', 'undefined'].includes(part) ? part : '')

const kilometresOfDegree = 111
const farAway = 50

/** So far from where the phone had its last address that it says nothing any more. */
function isElsewhere({ latitude, longitude }: Place) {
  const last = store.thisLocation.addressedAt ?? store.thisLocation
  const north = latitude - Number(last.latitude)
  const east = (longitude - Number(last.longitude)) * Math.cos((latitude * Math.PI) / 180)
  return Math.hypot(north, east) * kilometresOfDegree > farAway
}

function forgetAddress() {
  store.thisLocation = {}
  store.detailAddress2 = {}
  store.detailAddress = ''
}

/** Where the phone is. Only iPhones are asked at home; on Android the pages that need it ask for themselves. */
export async function keepPlace() {
  if (device.platform !== 'ios') return
  try {
    const place = await locate()
    const position = toGcj02(place)
    if (isElsewhere(position)) forgetAddress()
    // Distances need no address, which may take long.
    store.thisLocation = { ...store.thisLocation, ...position }
    const address = await addressAt(place)
    if (!address) return
    const { province, city, district, street, streetNum } = address
    store.thisLocation = {
      ...position,
      addressedAt: position,
      address: { ...address, province: known(province).replace('省', '') },
    }
    store.detailAddress2 = {
      province: known(province),
      city: known(city),
      district: known(district),
      street: known(street),
      streetNum: known(streetNum),
    }
    store.detailAddress = Object.values(store.detailAddress2).join('')
  } catch (failure) {
    if ((await getNetworkType()) === 'none' && isHomeInSight()) tellFailure(failure, '网络连接失败')
  }
}

interface IpPlace {
  Country?: string | null
  Province?: string | null
  City?: string | null
  District?: string | null
  ip?: string | null
}

/** The staff sees in a call where it comes from. */
export async function keepCityName() {
  try {
    const { result } = await askServer<IpPlace | null>(endpointTable.ipIdentity)
    if (!result) return
    const { Country, Province, City, District, ip } = result
    globalData.cityName = `${[Country, Province, City, District].join('')}(ip:${ip ?? ''})`
  } catch (failure) {
    tellFailure(failure, '网络连接错误')
  }
}
