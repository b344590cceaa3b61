import { state } from '../server/state'
import { type Account, inmatesOf } from './people'
import { unit } from './units'

/**
 * A family has opened one service at one unit. Whether the unit knows them as somebody's relative is another matter
 * (`relatives`), and how they pay is the unit's.
 */
interface Link {
  account: string
  syoufk: string
  service: string
}

/** Calls and video visits: the service that the app means by "linked units". */
const familyPhone = 'phoneService'
/** The daily roll call of people under community correction. They are linked to one office at a time. */
export const rollCall = 'checkRollService'

const links = state<Link[]>('links', () => [])

/** The units where an account has opened a service, the first opened first. */
export const unitsOf = (account: Account, service = familyPhone) =>
  links.filter((one) => one.account === account.id && one.service === service).map((one) => unit(one.syoufk))

export const isLinked = (account: Account, syoufk: string, service = familyPhone) =>
  unitsOf(account, service).some((one) => one.syoufk === syoufk)

/** Opens a service at a unit, unless it is open already. */
export function link(account: Account, syoufk: string, service = familyPhone) {
  if (isLinked(account, syoufk, service)) return
  links.push({ account: account.id, syoufk: unit(syoufk).syoufk, service })
}

/** Ends an account's links: those of one service, or all. */
export function unlink(account: Account, service?: string) {
  const ends = (one: Link) => one.account === account.id && (!service || one.service === service)
  links.splice(0, links.length, ...links.filter((one) => !ends(one)))
}

/** Whom a family can call and book: its inmates at the units that it has opened, or at one of these. */
export const linkedInmates = (account: Account, syoufk?: string) =>
  inmatesOf(account, syoufk).filter((inmate) => isLinked(account, inmate.syoufk))
