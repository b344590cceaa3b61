import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { store } from '@/core/store'
import { makeUpReason } from '../window/makeUpReason'
import { type CheckRollSubmission, isOfToday, rollCallSending } from './sentRollCall'

const book = vi.hoisted(() => [] as { checkrollDay: string; endTime: string; dataType: string }[])
const submit = vi.hoisted(() => vi.fn())
const office = vi.hoisted(() => ({ isClosed: false }))
vi.mock('@/features/correction/history', () => ({
  async rollCallsOf(day: string) {
    if (office.isClosed) throw { http: 200, code: 500, message: '系统维护中' }
    return book.filter(({ checkrollDay }) => checkrollDay === day)
  },
}))
vi.mock('@/core/server', async (load) => ({ ...(await load<object>()), askServer: submit }))

const broken = { errMsg: 'no connection' }
const write = (checkrollDay: string, endTime: string, dataType = 'auto') =>
  book.unshift({ checkrollDay, endTime, dataType })

beforeEach(() => {
  vi.useFakeTimers({ now: Date.parse('2026-03-05T23:59:50+08:00') })
  store.familyinfo = { id: 'family-1' }
  localStorage.clear()
  book.length = 0
  office.isClosed = false
})
afterEach(() => void vi.useRealTimers())

/** What is sent right before midnight, and known after it. */
async function overMidnight() {
  const course = rollCallSending.submit({} as CheckRollSubmission)
  await vi.advanceTimersByTimeAsync(60_000)
  return course
}
const outcome = async () => (await overMidnight())?.is

it.each<[string, () => unknown, string]>([
  ['has arrived', () => write('2026-03-05', '23:59'), 'made'],
  ['is filed under the next day', () => write('2026-03-06', '00:00'), 'made'],
  ['never arrived', () => {}, 'lost'],
  ['never arrived, while the office has called', () => write('2026-03-05', '23:59', 'dial_plate'), 'lost'],
])(
  'a roll call whose reply is lost and that %s is known for what it is, beside an equal one',
  async (_, arrive, is) => {
    write('2026-03-05', '23:59')
    makeUpReason.write('早上在医院')
    submit.mockImplementation(async () => {
      arrive()
      throw broken
    })
    expect(await outcome()).toBe(is)
    expect(makeUpReason.read()).toBe('')
  },
)

it.each([
  ['answered', '2026-03-05', false],
  ['answered', '2026-03-06', true],
  ['not answered', '2026-03-05', false],
  ['not answered', '2026-03-06', true],
])('a roll call that is %s counts for its day in the book, %s', async (how, day, isToday) => {
  write('2026-03-05', '09:00')
  submit.mockImplementation(async () => {
    await new Promise((wake) => setTimeout(wake, 20_000))
    write(day, day === '2026-03-05' ? '23:59' : '00:00')
    if (how !== 'answered') throw broken
    return { status: 1 }
  })
  const sent = await overMidnight()
  expect(sent).toMatchObject({ is: 'made', made: { checkrollDay: day } })
  expect(sent?.is === 'made' && isOfToday(sent.made)).toBe(isToday)
})

it.each([
  ['opens again', false, 'made'],
  ['stays closed', true, 'untold'],
])(
  'a roll call goes out although the book is closed, and its reply is lost: the book %s',
  async (_, isClosed, is) => {
    office.isClosed = true
    submit.mockImplementation(async () => {
      write('2026-03-05', '23:59')
      office.isClosed = isClosed
      throw broken
    })
    expect(await outcome()).toBe(is)
  },
)

it('a roll call that only a code refused counts once the next one is refused because of it', async () => {
  vi.setSystemTime(Date.parse('2026-03-05T09:00:00+08:00'))
  office.isClosed = true
  submit.mockRejectedValueOnce({ http: 200, code: 500, message: '系统繁忙' })
  expect(await outcome()).toBe('refused')
  office.isClosed = false
  submit.mockImplementationOnce(async () => {
    write('2026-03-05', '09:00')
    throw { status: 0, message: '今日已点名' }
  })
  expect(await outcome()).toBe('made')
})
