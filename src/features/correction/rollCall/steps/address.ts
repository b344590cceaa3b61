import type { Place } from '@/platform/location'

/** As the office writes it; empty while the phone knows the position only. */
export function addressOf(place: Place | undefined) {
  const { province = '', city = '', district = '', street = '' } = place?.address ?? {}
  return province + city + district + street
}
