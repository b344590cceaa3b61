import type { LocatedAddress } from '@/core/store'
import type { Region } from '@/ui'

/** Where the phone is, province first; what is not known is the usual district's. */
export const locatedNames = ({ province, city, district }: LocatedAddress) => [
  province || '北京市',
  city || '市辖区',
  district || '朝阳区',
]

/**
 * The same in the state's divisions. Phones name a municipality twice, and leave out what stands between a province and
 * its own counties: there the district's name alone decides, when only one has it.
 */
export function locatedArea(provinces: Region[], address: LocatedAddress): Region[] | undefined {
  const [provinceName, cityName, districtName] = locatedNames(address)
  const province = provinces.find(({ name }) => name === provinceName)
  const cities = province?.places ?? []
  const city = cities.find(({ name }) => name === cityName)
  const candidates = city ? [city] : address.district ? cities : []
  const found = candidates.flatMap((one) =>
    (one.places ?? [])
      .filter(({ name }, _, all) => name === districtName || (one === city && all.length === 1))
      .map((district) => [one, district]),
  )
  return province && found.length === 1 ? [province, ...found[0]!] : undefined
}
