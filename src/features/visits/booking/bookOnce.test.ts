import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { store } from '@/core/store'
import { bookOnce } from './bookOnce'

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  store.familyinfo = { id: 'family-1' }
})
afterEach(() => void vi.useRealTimers())

const broken = { errMsg: 'no connection' }
const refusal = { status: 0, message: '暂无数据' }
const yes = async () => ({})

it.each([
  ['is refused', refusal, yes, 'made'],
  ['is refused, and the booking is lost', refusal, () => Promise.reject(broken), 'lost'],
  ['does not arrive', broken, yes, 'unclear'],
])('knows what became of a booking before which the list %s', async (_, failure, send, is) => {
  const sending = bookOnce<{ time: string }, { id?: string }>({
    name: 'visit',
    send,
    alike: () => Promise.reject(failure),
    idOf: ({ id }) => id,
  })
  const course = sending.submit({ time: '2025-03-07 14:00' })
  await vi.advanceTimersByTimeAsync(60_000)
  expect(await course).toMatchObject({ is })
  expect(sending.unclear()).toBeUndefined()
})
