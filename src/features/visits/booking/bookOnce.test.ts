import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { store } from '@/core/store'
import { bookOnce } from './bookOnce'

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  store.familyinfo = { id: 'family-1' }
})
afterEach(() => void vi.useRealTimers())

interface Visit {
  id: string
  isOver?: boolean
}
const broken = { errMsg: 'no connection' }
const refusal = { status: 0, message: '暂无数据' }
const byCode = { http: 200, code: 500, message: '系统维护中' }
const yes = async () => ({ id: 'new' })
const lost = () => Promise.reject(broken)

const start = (alike: () => Promise<Visit[]>, send: () => Promise<Visit>) =>
  bookOnce<{ time: string }, Visit>({
    name: 'visit',
    send,
    alike,
    idOf: ({ id }) => id,
    isOver: ({ isOver = false }) => isOver,
  })
async function ended<Outcome>(course: Promise<Outcome>) {
  await vi.advanceTimersByTimeAsync(60_000)
  return course
}
const wish = { time: '2025-03-07 14:00' }

it.each([
  ['is refused', refusal, yes, 'made'],
  ['is refused, and the booking is lost', refusal, lost, 'lost'],
  ['is refused by its code alone', byCode, yes, 'made'],
  ['is refused by its code alone, and the booking is lost', byCode, lost, 'untold'],
  ['does not arrive', broken, yes, 'unclear'],
])('knows what became of a booking before which the list %s', async (_, failure, send, is) => {
  const sending = start(() => Promise.reject(failure), send)
  expect(await ended(sending.submit(wish))).toMatchObject({ is })
  expect(sending.unclear()).toBeUndefined()
})

it('does not call a booking lost when its list has named an old one, and then refuses', async () => {
  const list = vi.fn<() => Promise<Visit[]>>(() => Promise.reject(refusal))
  list.mockResolvedValueOnce([{ id: 'old' }])
  expect(await ended(start(list, lost).submit(wish))).toMatchObject({ is: 'untold' })
})

it('sends another beside one of which no list tells only when people want it', async () => {
  const send = vi.fn(yes).mockImplementationOnce(lost)
  const sending = start(() => Promise.reject(byCode), send)
  await ended(sending.submit(wish))
  expect(await ended(sending.submit(wish))).toMatchObject({ is: 'untold', sent: wish, isNews: false })
  expect(send).toHaveBeenCalledTimes(1)
  expect(await ended(sending.submit(wish, { isRepeated: true }))).toMatchObject({ is: 'made' })
})

it('finds it once the list can be read again, and takes no cancelled one for it', async () => {
  const list = vi.fn<() => Promise<Visit[]>>(() => Promise.reject(byCode))
  const sending = start(list, lost)
  await ended(sending.submit(wish))
  list.mockResolvedValue([{ id: 'cancelled', isOver: true }, { id: 'new' }])
  expect(await ended(sending.submit(wish))).toMatchObject({ is: 'made', made: { id: 'new' } })
})
