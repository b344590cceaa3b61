/*
 * Turns a typed wish for a visit in person or on business into a booking and hands it to review.
 * It also fills the shared `bookings` with a demo family's visits, with dates counted from today.
 */
import { dayText } from '../../server/clock'
import { type Data, refuse } from '../../server/operations'
import { panelPages } from '../../server/panelPages'
import { onFirstDay } from '../../server/state'
import { demoFamily } from '../../world/demoFamily'
import { picture } from '../../world/files'
import type { Account } from '../../world/people'
import { type Booking, bookings, file, newBooking, type Visitor } from '../video/bookings'
import { startReview } from '../video/lifecycle'
import { askForPlace } from '../video/places'

/** "2025-3-7 08:30" as "2025-03-07 08:30" */
const written = (time: string) => {
  // Splits at every single character that is no digit, then pads. The padding matters beyond
  // looks: `bookOnSite` compares these texts, and "2025-3-7" would sort after "2025-12-01".
  const [year, ...rest] = time.split(/\D/)
  const [month, day, hour, minute] = rest.map((part) => part.padStart(2, '0'))
  return `${year}-${month}-${day} ${hour}:${minute}`
}

/**
 * A visit in person, or on business. Inmate and visitors are taken as typed: nobody has to be linked. The unit looks at
 * any time that is wanted on business.
 */
export function bookOnSite(account: Account, wish: Data): Booking {
  const { type, syoufk, percode, perinfoname, family, meeterinfo = [], followman = [] } = wish
  const appointdate = written(wish.appointdate)
  // A meeting has to get a place. For the rest, today is too late but tomorrow is not: if tomorrow
  // is 2025-03-08, then "2025-03-08 08:30" is longer than the bare day and so compares as greater.
  if (type === 'meeting') askForPlace(syoufk, appointdate, type)
  else if (appointdate <= dayText(1)) throw refuse('请至少提前一天预约')
  const booking = file(account, {
    type,
    syoufk,
    percode,
    perinfoname,
    appointdate,
    familyinfoList: family,
    followmanList: followman,
    meeterinfoList: meeterinfo,
  })
  startReview(booking)
  return booking
}

const photo = (words: string) => picture('/server/', words, '686x432')

const mother = { name: '王秀兰', relation: '父母', phone: '13800138000', idcard: '440106196803120028' }
const wife: Visitor = {
  name: '周婷',
  relation: '配偶',
  idcard: '440106199109090022',
  photo: JSON.stringify(['身份证国徽面', '身份证头像面', '结婚证'].map(photo)),
}
const proofs = [
  { type: 'front', photo: photo('身份证国徽面') },
  { type: 'back', photo: photo('身份证头像面') },
  { type: 'booklet', photo: photo('户口本') },
]

// The number is the position in `seeds`: twelve weekly ones and seven more make 19, so this opens
// the last. Adding or removing a seed before it moves the id.
panelPages('公务会见（王秀兰）', {
  预约详情: 'pages/meetingPackage/official_duties/loaction_detail?id=onSite-19',
})

/** More of them wait than a page of the list holds. */
const seeds: [day: number, status: Booking['status'], own?: Partial<Booking>][] = [
  ...Array.from({ length: 12 }, (_, week): [number, 'W'] => [7 * week + 8, 'W']),
  [4, 'Y', { followmanList: [wife] }],
  [5, 'N', { result: '该日为监区集中教育日，请改约其他日期。' }],
  [6, 'C'],
  [-3, 'H'],
  [2, 'Q'],
  [-15, 'O'],
  [3, 'W', { type: 'unrelated', familyinfoList: [{ ...mother, relation: undefined }] }],
]

// Runs again after each `reset`, once `bookings` has its own seed back. `own` is spread last and
// so overrides the defaults. The minutes of `cretime` fall from 59 to 41, which makes earlier
// seeds the newer ones and keeps two digits.
onFirstDay('visits on site', () =>
  bookings.push(
    ...seeds.map(([day, status, own], at) =>
      newBooking({
        id: `onSite-${at + 1}`,
        creuser: demoFamily.id,
        type: 'meeting',
        syoufk: demoFamily.syoufk,
        percode: demoFamily.inmate,
        perinfoname: '李明',
        appointdate: `${dayText(day)} 09:30`,
        familyinfoList: [mother],
        meeterinfoList: proofs,
        cretime: `${dayText(-20)} 10:${59 - at}:00`,
        status,
        ...own,
      }),
    ),
  ),
)
