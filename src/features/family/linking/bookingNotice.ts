import { openPage } from '@/core/pages'
import { unitTypeOf } from '@/features/family/units'

/** Where the booking of a video visit begins, for a type of unit. */
export function openBookingNotice(unitType?: string) {
  const route = unitTypeOf(unitType)?.visitRules
  return route && openPage(route)
}
