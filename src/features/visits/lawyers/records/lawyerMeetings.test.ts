import { expect, it } from 'vitest'
import { type LawyerMeeting, partyOf } from './lawyerMeetings'

const lawyer = { name: '陈明哲', relation: '律师' }
const companion = { name: '林悦', relation: '无' }

it.each([
  ['first', [lawyer, companion]],
  ['behind a companion', [companion, lawyer]],
])('knows who has applied, listed %s', (_, familyList) =>
  expect(partyOf({ familyList } as LawyerMeeting)).toEqual({ applicant: lawyer, companions: [companion] }),
)
