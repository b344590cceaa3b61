/*
 * Sets up a demo account that is linked to an office and has a month of roll calls, but none
 * today. The clock is put back for each entry, so that enter writes down the day and minute of
 * that time.
 */
import { asAt, dayText } from '../server/clock'
import { demoAccount } from '../world/people'
import { unit } from '../world/units'
import { enter, noPosition } from './book'
import face from './face.jpg?inline'
import { moveTo } from './offices'

const syoufk = 'sf-hexi'
const location = '广东省广州市荔湾区河西街'

/** By how many days ago they were; all others of the last month were normal. */
const special: Record<number, Omit<Parameters<typeof enter>[1], 'syoufk'>[]> = {
  1: [{ isUnusual: 2 }],
  2: [{ isReplenish: 1 }],
  3: [{ unusual: ['不在规定的活动区域内', '录像与人脸不匹配'] }],
  4: [],
  5: [{ dataType: 'dial_plate' }, {}],
  7: [{ isReplenish: 1, isUnusual: 2 }],
  8: [{ dataType: 'address_book' }],
  9: [{ unusual: [noPosition], location: '' }, {}],
  12: [{ isReplenish: 1, unusual: ['超过规定时间点名'] }],
  15: [],
  16: [{ dataType: 'dial_plate', unusual: [noPosition], location: '' }],
}

demoAccount(
  {
    id: 'family-11',
    phone: '13800138014',
    name: '周志远',
    idcard: '440103198504170015',
    about: '社区矫正，已关联河西司法所，今天还没有点名',
    address: '广东省广州市荔湾区河西街21号',
    photo: face.replace(/.*,/, ''),
  },
  (person) => {
    moveTo(person, unit(syoufk))
    // From the oldest to yesterday, because enter puts each new one at the front of the book.
    for (let daysAgo = 30; daysAgo > 0; daysAgo--) {
      // A day not in special gets one normal roll call, an empty list none. A second one comes an
      // hour later: 08:12, then 09:12.
      for (const [at, own] of (special[daysAgo] ?? [{}]).entries()) {
        const moment = `${dayText(-daysAgo)}T0${8 + at}:12+08:00`
        asAt(Date.parse(moment), () => enter(person, { syoufk, location, ...own }))
      }
    }
  },
)
