/*
 * Sets up three demo justice offices and links accounts to them under the rollCall service. Each
 * unit spreads the shared office fields first and adds its own; officeOf then reads a person's
 * first linked unit, and moveTo replaces it.
 */
import { link, rollCall, unitsOf, unlink } from '../world/links'
import type { Account } from '../world/people'
import { demoUnit, offerService, type Unit } from '../world/units'

offerService(rollCall, 'sf-hexi')

const office = {
  type: 'SIFASUO' as const,
  services: [rollCall],
  remoteMeetings: 'nobody' as const,
}

demoUnit({
  ...office,
  syoufk: 'sf-qiaodong',
  name: '桥东司法所',
  answer: '社矫：认识所有已实名的人',
  address: '广东省广州市越秀区桥东街16号',
  latitude: 23.1219,
  longitude: 113.2873,
})

demoUnit({
  ...office,
  syoufk: 'sf-nanpu',
  name: '南浦司法所',
  answer: '社矫：不认识任何人',
  address: '广东省广州市番禺区南浦路9号',
  latitude: 23.0336,
  longitude: 113.3018,
  knowsEverybody: false,
})

demoUnit({
  ...office,
  syoufk: 'sf-qingbo',
  name: '清波司法所',
  answer: '社矫：认识所有已实名的人',
  mapid: '330000',
  phone: '0571-88886666',
  address: '浙江省杭州市上城区清波路27号',
  latitude: 30.2388,
  longitude: 120.1561,
})

/** Where somebody takes the daily roll call. */
export const officeOf = (account: Account): Unit | undefined => unitsOf(account, rollCall)[0]

/** A person answers to one office: a new link ends the one before. */
export function moveTo(account: Account, { syoufk }: Unit) {
  // Unlinking comes first because officeOf takes the first linked unit: with two links left, the
  // earlier one could still decide.
  unlink(account, rollCall)
  link(account, syoufk, rollCall)
}
