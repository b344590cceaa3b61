/*
 * Runs a whole booking by video against a faked `http3` and checks which outcome each answer leads
 * to: made, refused or lost.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { endpointTable, http3 } from '@/core/server'
import { store } from '@/core/store'
import { type RemoteWish, remoteSending } from './sentRemoteMeeting'

vi.mock('@/core/server', async (original) => ({ ...(await original<object>()), http3: vi.fn() }))

const url = 'https://unit.example/'
const wish = {
  unit: { url, name: '青山监狱' },
  pername: '李明',
  famsyouname: '天河区司法局',
  start: '2025-03-07 09:00',
  filter: {},
} as RemoteWish

beforeEach(() => {
  // Time is faked so that waits within a booking take no real time, and storage is emptied so that
  // no row meets what an earlier one kept. The returned function runs after each test.
  vi.useFakeTimers()
  localStorage.clear()
  store.familyinfo = { id: 'family-1' }
  return () => vi.useRealTimers()
})

const full = { status: 0, message: '该时间段已被预约' }
// The status inside `result` decides along with the outer one: an outer 1 with an inner '0' is
// refused. A missing outer status counts as a yes, but without an inner one nobody knows what
// became of the meeting, so it is lost.
it.each([
  [
    { status: 1, result: { status: 1 } },
    { is: 'made', wasAnswered: true },
  ],
  [
    { status: '1', result: { status: '1' } },
    { is: 'made', wasAnswered: true },
  ],
  [
    { status: true, result: { status: 'true' } },
    { is: 'made', wasAnswered: true },
  ],
  [
    { code: 200, result: { status: 1 } },
    { is: 'made', wasAnswered: true },
  ],
  [
    { ...full, status: 1, result: { status: '0' } },
    { is: 'refused', failure: { message: full.message } },
  ],
  [
    { ...full, status: '0', result: null },
    { is: 'refused', failure: { message: full.message } },
  ],
  [
    { ...full, status: 1, result: { status: 'false' } },
    { is: 'refused', failure: { message: full.message } },
  ],
  [{ code: 200, result: null }, { is: 'lost' }],
])('takes the answer %j for %j', async (reply, outcome) => {
  // Everything but the booking itself is answered with nothing, so no list ever shows the meeting.
  vi.mocked(http3).mockImplementation((async (_: string, endpoint: string) =>
    endpoint === endpointTable.sent_video_meeting ? reply : { code: 200, result: null }) as never)
  const course = remoteSending(url).submit(wish)
  await vi.advanceTimersByTimeAsync(60_000)
  expect(await course).toMatchObject(outcome)
})
