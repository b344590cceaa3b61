/*
 * Tests the countdown, notepad and almanac operations by calling their handlers directly, with no
 * network between. Requests go through ask, which sets the clock to noon of the shared date
 * `today` and sends them as one account. State is reset and the date put back before each test, so
 * a test may move `today` without touching the next.
 */
import { beforeEach, expect, test } from 'vitest'
import '../world/demoFamily'
import './demo'
import { asAt } from '../server/clock'
import type { Call, Data, Operations } from '../server/operations'
import { reset } from '../server/state'
import { accounts } from '../world/people'
import almanac from './almanac'
import countdown from './countdown'
import notepad from './notepad'

const all: Operations = { ...countdown, ...notepad, ...almanac }
/**
 * An id of its own keeps the notes that the demo adds for its family out of these answers, since
 * notes are filtered by the family's id.
 */
const newcomer = { ...accounts[0]!, id: 'newcomer' }
let today = ''

function ask(key: keyof Operations, data: Data = {}) {
  let reply: Data = {}
  // Noon in China is 04:00 UTC, so both calendars show the same date.
  asAt(Date.parse(`${today}T12:00+08:00`), () => {
    try {
      reply = all[key]!({ data, caller: newcomer, server: '/server/' } as Call) as Data
    } catch (refusal) {
      // Handlers may return a refusal or throw it, as ownNote does. Both end up as the reply here,
      // so a test can read `message` either way; an unexpected error arrives the same way and
      // shows up only in the expectations.
      reply = refusal as Data
    }
  })
  return reply
}

/**
 * Defaults come first, so that a test names just the fields it is about.
 */
const day = (own: Data) => ({
  title: '回家',
  type: '1',
  targetTime: '2026-05-15',
  isSolar: '1',
  repetition: '0',
  stick: '0',
  alarmClock: '1',
  reminderDate: ['7', '3'],
  ...own,
})
const note = (own: Data) => ({
  title: '开会',
  startTime: '2026-05-08 09:00',
  endTime: '2026-05-08 10:00',
  repetition: '0',
  reminder: ['0', '14'],
  allDay: '0',
  ...own,
})
const pinned = () => ask('getAllCountDownDay').result.stickCountDownDay
const marks = (mouth = 5) => ask('isHaveData', { year: 2026, mouth }).result

beforeEach(() => {
  reset()
  today = '2026-05-10'
})

// Counted from 10 May 2026. A yearly 29 February falls on 28 February 2027, because the next day
// begins a new month. The reductions of 60 and "30" take 90 days off 10 May 2027, which gives 9
// February and 365 - 90 = 275 days; numbers and numeric text count alike.
test.each<[string, Data, string, number]>([
  ['that is over', { targetTime: '2026-5-1' }, '2026年05月01日 周五', -9],
  ['today, every month', { targetTime: '2025-12-10', repetition: '1' }, '2026年05月10日 周日', 0],
  ['on the 31st of each month', { targetTime: '2025-12-31', repetition: '1' }, '2026年05月31日 周日', 21],
  ['on a leap day', { targetTime: '2024-02-29', repetition: '2' }, '2027年02月28日 周日', 294],
  ['that comes nearer', { targetTime: '2027-05-10', commutation: [60, '30'] }, '2027年02月09日 周二', 275],
  [
    'of a lunar birthday',
    { type: '3', targetTime: '1990-05-17', isSolar: '0', repetition: '2' },
    '2026年06月08日 周一',
    29,
  ],
])('counts to a day %s', (_, own, targetTime, dayNumber) => {
  ask('addCountdownDay', day({ ...own, stick: '1' }))
  expect(pinned()).toMatchObject({ targetTime, dayNumber })
})

// Pinning the second day sends the first back to its list. Deleting the pinned one leaves nothing
// pinned: the first does not move up again.
test('one day is pinned at a time, and stands in no other list', () => {
  const others = () =>
    Object.values(ask('getAllCountDownDay').result.countDownDayPageDtoMap as Record<string, Data[]>)
      .flat()
      .map(({ title }) => title)
  ask('addCountdownDay', day({ title: '一', stick: '1' }))
  ask('addCountdownDay', day({ title: '二', type: '2', stick: '1' }))
  expect([pinned().title, ...others()]).toEqual(['二', '一'])
  ask('deleteCdDay', { id: pinned().id })
  expect([pinned(), ...others()]).toEqual([null, '一'])
})

// The repeated 60 is kept once. A day later 30 and 60 are sent again with a new 90, so the first
// two must keep the 10th as their time and only 90 may carry the 11th.
test('a changed day keeps what was chosen, and the time of its former reductions', () => {
  ask('addCountdownDay', day({ stick: '1', commutation: [60, 30, 60] }))
  const { id } = pinned()
  today = '2026-05-11'
  ask('saveEdit', day({ id, stick: '1', commutation: ['30', '60', '90'] }))
  const { commutation, ...changed } = ask('selectEdit', { id }).result
  expect(changed).toMatchObject({
    time: expect.stringMatching(/^2026年0?5月15日$/),
    reminderDate: ['1小时前', '15分钟前'],
  })
  expect(commutation.map((one: Data) => [one.reduceDay, one.createTime.slice(8, 10)])).toEqual([
    [30, '10'],
    [60, '10'],
    [90, '11'],
  ])
})

test('refuses a birthday that is still to come', () => {
  expect(ask('addCountdownDay', day({ type: '3', repetition: '2' }))).toMatchObject({
    status: 0,
    message: '生日类型不能添加将来日期',
  })
  expect(pinned()).toBeNull()
})

// The note begins on Friday 8 May 2026. Rule 1 therefore skips the 9th and 10th, a weekend, and
// rule 4 goes on 14 days later, on the 22nd. April stays empty under each rule, as nothing repeats
// before its first day.
test.each([
  ['0', [8]],
  ['1', [8, 11, 12, 13, 14, 15, 18, 19, 20, 21, 22, 25, 26, 27, 28, 29]],
  ['3', [8, 15, 22, 29]],
  ['4', [8, 22]],
  ['5', [8]],
])('marks the days of a note with the repeat rule %s', (repetition, days) => {
  ask('addNotePad', note({ repetition }))
  expect(marks()).toEqual(days)
  expect(marks(4)).toEqual([])
})

// The refusal comes with an ok reply, so the message is what has to be compared. Asking for the
// 9th, a middle day, shows that a long note is found by more than its first and last dates.
test('a note of several days is not repeated, and one of its days lists it', () => {
  const long = note({ endTime: '2026-05-10 10:00' })
  expect(ask('addNotePad', { ...long, repetition: '2' }).message).toBe('仅支持当天的事件重复')
  ask('addNotePad', long)
  expect(marks()).toEqual([8, 9, 10])
  const [listed] = ask('articleList', { year: 2026, mouth: 5, day: 9 }).result.notePadHelperDtos
  expect(ask('selectPad', { id: listed.id })).toMatchObject({
    message: undefined,
    result: { reminder: ['5分钟前', '2小时前'] },
  })
})
