import { ok, refuse } from '../server/operations'
import { registry } from '../server/registry'
import { onFirstDay, state } from '../server/state'

export interface Unit {
  syoufk: string
  name: string
  type: 'JIANYU' | 'JIEDUSUO' | 'KANSOUSUO' | 'SIFASUO'
  /** Province, by the id of the province table. */
  mapid: string
  address: string
  latitude: number
  longitude: number
  phone: string
  /** How visits and calls are paid. */
  payMode: 'prePayment' | 'postPayment' | 'deposit'
  depositAmount: number
  /** "AUTO": what is left of a deposit comes back without an application, after so many working days. */
  depositRefundType: 'AUTO' | 'APPLY'
  depositDrawTime: number
  /** "Y" open, "W" pending, "N" not open. */
  isopen: 'Y' | 'W' | 'N'
  /** Whether it takes a family's documents, and asks for proof of whose the phone number is. */
  isupload: 'Y' | 'N'
  phoneRealname: 'Y' | 'N'
  /** "KIN_POLICE": relatives and others apply in different ways. */
  familyCheckWay: 'KIN_POLICE' | ''
  /** Has every real-named person on an inmate's list; otherwise only those whom it has approved. */
  knowsEverybody: boolean
  /** What it tells whoever links it or applies there. */
  remark?: { code: 1003 | 1004; refundRemark: string; isAppoint: 'Y' | 'N' }
  /** The services it offers, by the names that the unit pickers ask for. */
  services: string[]
  /** Who can book remote meetings at its own server, where families may book visits in person, too. */
  remoteMeetings: 'everybody' | 'families' | 'nobody'
  /** Shown before a booking goes on; may hold markup. */
  reminder: string
  /** The signed-in member must be the one who takes the call. */
  callerJoins: boolean
}

const usual: Omit<Unit, 'syoufk' | 'name' | 'type' | 'address' | 'latitude' | 'longitude'> = {
  mapid: '440000',
  phone: '020-88886666',
  payMode: 'prePayment',
  depositAmount: 0,
  depositRefundType: 'AUTO',
  depositDrawTime: 14,
  isopen: 'Y',
  isupload: 'Y',
  phoneRealname: 'N',
  familyCheckWay: '',
  knowsEverybody: true,
  services: ['phoneService', 'jyHkService', 'ycService'],
  remoteMeetings: 'everybody',
  reminder: '',
  callerJoins: false,
}

export const units = state<Unit[]>('units', () => [])

/** How those answer that are there to be linked, by their ids. */
export const demoUnits = registry<string>('demo unit')

/**
 * A unit that is there from the first day; it says only where it differs from the usual. `answer` tells the panel what
 * becomes of a link.
 */
export function demoUnit({
  answer,
  ...own
}: Omit<Unit, keyof typeof usual> & Partial<Unit> & { answer?: string }) {
  if (answer) demoUnits.add(own.syoufk, answer)
  onFirstDay(`unit ${own.syoufk}`, () => units.push(structuredClone({ ...usual, ...own })))
}

/** These units offer one more service, which a feature brings along. */
export function offerService(service: string, ...ids: string[]) {
  onFirstDay(`service ${service}`, () => {
    for (const id of ids) unit(id).services.push(service)
  })
}

/** The unit with this id; a request for one that does not exist is refused. */
export function unit(syoufk: string) {
  const found = units.find((one) => one.syoufk === syoufk)
  if (!found) throw refuse('未查询到该单位')
  return found
}

/** The reply of a unit that has accepted a link or an application. */
export function welcome({ remark }: Unit) {
  if (!remark) return ok({})
  const { code, ...result } = remark
  return ok(result, { code })
}

/** The address of a unit's own server, to which the app then talks directly. */
export const unitServer = (server: string, { syoufk }: Unit) => `${server}unit/${syoufk}/`

/** How the units' own servers call a unit. */
export const unitCode = ({ syoufk }: Unit) => syoufk.toUpperCase()
