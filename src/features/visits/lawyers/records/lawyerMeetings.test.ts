/*
 * Checks that the applicant is found wherever they stand in the list, and that an empty answer is
 * told from one without a result.
 */
import { expect, it, vi } from 'vitest'
import { askServer, isRefusedByCode } from '@/core/server'
import { findLawyerMeetings, type LawyerMeeting, partyOf } from './lawyerMeetings'

// Only `askServer` is replaced; `isRefusedByCode` and the other helpers keep their real behaviour.
vi.mock('@/core/server', async (original) => ({ ...(await original<object>()), askServer: vi.fn() }))

const lawyer = { name: '陈明哲', relation: '律师' }
const companion = { name: '林悦', relation: '无' }

it.each([
  ['first', [lawyer, companion]],
  ['behind a companion', [companion, lawyer]],
])('knows who has applied, listed %s', (_, familyList) =>
  expect(partyOf({ familyList } as LawyerMeeting)).toEqual({ applicant: lawyer, companions: [companion] }),
)

it('takes an empty answer for no meetings, and none for trouble', async () => {
  vi.mocked(askServer).mockResolvedValueOnce({ status: 1, result: null } as never)
  expect(await findLawyerMeetings('未审批')).toEqual([])
  // Without `result` the call has to reject, and the catch turns that failure into `true`.
  vi.mocked(askServer).mockResolvedValueOnce({ status: 1 } as never)
  expect(await findLawyerMeetings('未审批').catch(isRefusedByCode)).toBe(true)
})
