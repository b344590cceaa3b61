import type { Query, Route } from '@/core/pages'
import { unitTypes } from '@/features/family/units'
import type { Calls } from './portals'

export type Place = [route: Route, query?: Query]
export type CallPlaces = Partial<Record<'phone' | 'visits', Place>>

/** Under review or accepted. */
const expected = ['W', 'Y']

/**
 * Phone and visits lead to their own pages, or to where a unit is opened for them first. Visits are there already for
 * a family whose application waits at a unit; `applications` are their states, needed for nothing else.
 */
export function callPlaces(calls: Calls, isLinked: boolean, applications?: readonly string[]): CallPlaces {
  const { phone, phoneOpening, visits } = unitTypes[calls.unitType]
  if (isLinked) return { phone: [phone], visits: [visits] }
  if (!applications) return { phone: [phoneOpening] }
  const isExpected = applications.some((state) => expected.includes(state))
  return {
    phone: [phoneOpening],
    visits: isExpected ? [visits] : [phoneOpening, calls.openingVisits],
  }
}
