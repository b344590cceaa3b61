import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { store } from '@/core/store'
import { type CheckRollSubmission, rollCallSending } from './sentRollCall'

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

async function outcome() {
  const course = rollCallSending.submit({} as CheckRollSubmission)
  await vi.advanceTimersByTimeAsync(60_000)
  return (await course)?.is
}

it.each<[string, () => unknown, string]>([
  ['has arrived', () => write('2026-03-05', '23:59'), 'made'],
  ['is filed under the next day', () => write('2026-03-06', '00:00'), 'made'],
  ['never arrived', () => {}, 'lost'],
  ['never arrived, while the office has called', () => write('2026-03-05', '23:59', 'dial_plate'), 'lost'],
])(
  'a roll call whose reply is lost and that %s is known for what it is, beside an equal one',
  async (_, arrive, is) => {
    write('2026-03-05', '23:59')
    submit.mockImplementation(async () => {
      arrive()
      throw broken
    })
    expect(await outcome()).toBe(is)
  },
)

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
