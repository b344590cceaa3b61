import { store } from '@/core/store'
import { settings } from '@/settings'

/** What the picker shows of a unit; everything else in the server's row travels along. */
export interface ListedUnit {
  syoufk: string
  syouname: string
  address?: string
  /** Kilometres. */
  distance?: number | string
}

export interface UnitWish {
  /** The marked province; empty while all of them are searched. */
  mapId: string
  text: string
}

/** Everything in which one list of units differs from another. */
export interface UnitSearch<Unit extends ListedUnit> {
  find(wish: UnitWish): Promise<Unit[]>
  /** Said when the server has no words for a failure. */
  failure?: string
  /** Said besides when nothing is found. */
  none?: string
  /** Begins where the phone is, whichever province the family chose last. */
  startsAtPhone?: boolean
  /** A tap on a province leaves the search text as it is. */
  keepsText?: boolean
  /** A tap on a province empties the list until the answer is there. */
  emptiesList?: boolean
  /** The choice outlasts every search and ends with a tap on a province; otherwise it lasts while it is listed. */
  holdsChoice?: boolean
}

/** Where the phone is; nothing until it has been located, which on Android may be never. */
export function ownPosition() {
  const { latitude, longitude } = store.thisLocation
  return latitude && longitude ? { latitude, longitude } : undefined
}

/** Where units are looked for. Distances from there are shown only when it is the phone's own position. */
export const searchPosition = (otherwise = settings.usualPosition) => ownPosition() ?? otherwise

/** Where the lists of all units look when the phone does not tell its place. */
export const tianhe = { latitude: '23.12463', longitude: '113.36199' }

/** The centre of Ganzhou, where many services look when the phone does not tell its place. */
export const ganzhou = { latitude: '25.84692954', longitude: '114.88883385' }
