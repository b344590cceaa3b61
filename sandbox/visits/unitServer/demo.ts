/*
 * Fills the world with what the unit servers need to show: two more prisons, a lawyer, an inmate
 * with two codes and bookings in each state. inEveryState spreads one description over the states
 * of its kind, and seed receives the results together. The panel pages at the end link to these
 * bookings by id, so the ids made here and the links have to agree. Days are counted from today at
 * the moment of seeding.
 */
import '../video/demo'
import { dayText } from '../../server/clock'
import { panelPages } from '../../server/panelPages'
import { onFirstDay } from '../../server/state'
import { demoFamily } from '../../world/demoFamily'
import { addInmate, demoAccount, inmates } from '../../world/people'
import { demoUnit } from '../../world/units'
import { familyKnown } from './register'
import { seed, type UnitBooking } from './unitBookings'

// With 'nobody' this prison is left out when places for remote meetings are listed, and lawyers
// are refused as well.
demoUnit({
  syoufk: 'jy-nanling',
  name: '南岭监狱',
  type: 'JIANYU',
  address: '广东省韶关市曲江区南岭路16号',
  latitude: 24.6828,
  longitude: 113.6047,
  services: ['ycService'],
  remoteMeetings: 'nobody',
})

// With 'families' it is listed as a meeting place, but remote_meeting_common still refuses
// lawyers, who need 'everybody'.
demoUnit({
  syoufk: 'jy-shiqiao',
  name: '石桥监狱',
  type: 'JIANYU',
  address: '广东省广州市番禺区石桥路3号',
  latitude: 22.9377,
  longitude: 113.3842,
  services: ['ycService'],
  remoteMeetings: 'families',
})

/**
 * Kept apart from the account because the bookings below take the same number and phone, by which
 * get_Meeting_record recognises the lawyer's own.
 */
const lawyer = {
  id: 'lawyer-1',
  phone: '13800138018',
  name: '陈明哲',
  idcard: '440106198604160018',
}
demoAccount({
  ...lawyer,
  about: '律师，可查询青山监狱的李明 440106199005170036 和吴刚 440106198811230033',
})

// He was there before: a search finds both his numbers.
for (const code of ['4401000076', '4401000135']) {
  // Both entries share name, identity number and unit, so the lawyers' search by name and number
  // returns two rows that differ in their code.
  const found = { name: '吴刚', idcard: '440106198811230033', syoufk: demoFamily.syoufk, area: '二监区' }
  // The code is part of the key, which gives each of the two entries a key of its own.
  onFirstDay(`inmate ${code}`, () => addInmate({ code, ...found }))
}

/** Days from today, by the state in which a booking is. */
const onSite = { W: 4, Y: 3, N: 5, Q: 6, O: -3, E: -9 }
/**
 * F and A occur for remote meetings and not for those on site, where Y and O occur instead. The
 * day of A is today.
 */
const remote = { F: 7, W: 4, A: 0, P: -2, N: 5, Q: 6, E: -9 }

type Demo = Pick<UnitBooking, 'syoufk' | 'percode' | 'cardno' | 'phone' | 'party'> & {
  /** The id is the kind, or this, and the state. */
  called?: string
  /**
   * Its parity picks the states and the default slot: odd is in person, even is remote.
   */
  kind: UnitBooking['kind']
  place?: string
  slot?: string
  papers?: string[]
}

/**
 * One booking for each state. What is not unpacked here, such as papers, passes through unchanged.
 * The creation day is three days before today or before the meeting, whichever is earlier: day 4
 * gives min(4, 0) - 3 = -3, and day -9 gives -12.
 */
function inEveryState({ called, kind, place, slot, ...own }: Demo) {
  return Object.entries(kind % 2 ? onSite : remote).map(
    ([status, day]): UnitBooking => ({
      ...own,
      id: `${called ?? kind}-${status}`,
      kind,
      status,
      place: place ?? own.syoufk,
      day: dayText(day),
      slot: slot ?? (kind % 2 ? '14:30-15:00' : '14:00-14:30'),
      cretime: `${dayText(Math.min(day, 0) - 3)} 10:20:00`,
      ...(status === 'N' && { result: '当天已约满，请改约其他日期' }),
    }),
  )
}

/**
 * The code has to belong to a known inmate, as the result of find is used unchecked. Relatives
 * come in the order of the register, not of the names given.
 */
const familyOf = (percode: string, ...names: string[]) =>
  familyKnown(inmates.find(({ code }) => code === percode)!).filter(({ name }) => names.includes(name))

onFirstDay('bookings at the units', () => {
  const { syoufk, inmate: percode } = demoFamily
  const mother = { cardno: '440106196803120028', phone: '13800138000' }
  const ofPrison = { syoufk, percode, ...mother, party: familyOf(percode, '王秀兰', '周婷') }
  const student = '4401200321'
  const ofCentre = {
    syoufk: 'jd-chunhui',
    percode: student,
    cardno: '440106196511230041',
    phone: '13800138003',
    party: familyOf(student, '李桂英'),
  }
  const { id, name, idcard: cardno, phone } = lawyer
  const party = [
    { id, name, relation: '律师', cardno, phone },
    { id: 'trainee', name: '林悦', relation: '无', cardno: '440106199708220029', phone: '13800138019' },
  ]
  // The place is an office instead of the prison itself. The lawyer's meetings are also of kind 2,
  // so without a prefix of their own their ids would repeat the family's "2-W" and the rest.
  const ofLawyer = { syoufk, percode, cardno, phone, party, place: 'place-tianhe', slot: '10:00-10:30' }
  seed(
    ...inEveryState({ ...ofPrison, kind: 1 }),
    ...inEveryState({ ...ofPrison, kind: 2 }),
    ...inEveryState({ ...ofCentre, kind: 3 }),
    ...inEveryState({ ...ofCentre, kind: 4 }),
    ...inEveryState({ ...ofLawyer, kind: 2, called: 'lawyer', papers: ['律师执业证', '委托书'] }),
  )
})

/** As a push brings them: the unit keeps them on a server of its own. */
const bookingPage = (server: string, syoufk: string, kind: number, state: string) =>
  `pages/record/detail?id=${kind}-${state}&meeting_type=${kind}&to_url=${server}unit/${syoufk}/` as const

// The address in to_url ends with the unit's code, and the id has to be one that inEveryState
// made, as "1-N" from kind 1 and state N.
panelPages('单位的会见预约（王秀兰）', (server) => ({
  现场: bookingPage(server, 'jy-qingshan', 1, 'W'),
  预约现场会见: `pages/meetingPackage/faceMeeting/select-criminal?to_url=${server}unit/jy-qingshan/`,
  现场未通过: bookingPage(server, 'jy-qingshan', 1, 'N'),
  远程: bookingPage(server, 'jy-qingshan', 2, 'W'),
  正在会见: bookingPage(server, 'jy-qingshan', 2, 'A'),
}))
panelPages('单位的探视预约（李桂英）', (server) => ({
  预约现场探视: `pages/meetingPackage/nowmeeting/select-criminal?to_url=${server}unit/jd-chunhui/`,
  现场: bookingPage(server, 'jd-chunhui', 3, 'W'),
  远程: bookingPage(server, 'jd-chunhui', 4, 'W'),
  正在探视: bookingPage(server, 'jd-chunhui', 4, 'A'),
}))
