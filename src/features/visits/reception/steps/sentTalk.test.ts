/*
 * Checks how `sentTalk` judges a talk that it finds in the list after the answer to its own
 * request got lost. Every request fails until the talk has been submitted, the submission itself
 * included, and from then on the list holds one talk.
 */
import { expect, it, vi } from 'vitest'
import { askServer, endpointTable } from '@/core/server'
import { store } from '@/core/store'
import { sentTalk } from './sentTalk'

// Replaces `askServer` alone, so the real helpers in `talks.ts` still unwrap the answers.
vi.mock('@/core/server', async (original) => ({ ...(await original<object>()), askServer: vi.fn() }))

const wish = {
  syoufk: 'jy-qingshan',
  wardenId: 'warden-1',
  wardenName: '陈国强',
  prisonersId: 'perinfo-1',
  prisonersCode: '4401000123',
  prisonersName: '李明',
  startDate: '2025-03-07 09:00:00',
  endDate: '2025-03-07 10:00:00',
  relation: '.' as const,
}

// Each row overrides fields of a talk that otherwise matches the wish. Status 4 becomes '4', which
// is not among the `made` ones, so that talk counts as lost.
it.each([
  ['waits', { status: 0 }, 'made'],
  ['was cancelled', { status: 4 }, 'lost'],
  ['is on another day', { startDate: '2025-03-08 09:00:00' }, 'lost'],
  ['is about another son', { prisonersName: '李强' }, 'lost'],
])('takes a talk that %s for the unanswered one or not, whatever was there before', async (_, own, is) => {
  vi.useFakeTimers()
  localStorage.clear()
  store.familyinfo = { id: 'family-1' }
  const { wardenName, prisonersName, startDate } = wish
  const talk = { id: '1', wardenName, prisonersName, startDate, status: '0', ...own }
  let isSent = false
  vi.mocked(askServer).mockImplementation((async (endpoint: unknown) => {
    isSent ||= endpoint === endpointTable.submit_warden_reservation
    if (!isSent || endpoint === endpointTable.submit_warden_reservation) throw { errMsg: 'no connection' }
    return { code: 200, result: { data: [talk] } }
  }) as typeof askServer)
  const course = sentTalk.submit(wish)
  await vi.advanceTimersByTimeAsync(60_000)
  expect(await course).toMatchObject({ is })
  vi.useRealTimers()
})
