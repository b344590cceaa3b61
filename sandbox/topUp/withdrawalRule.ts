import { needs, ok, operations } from '../server/operations'

/** Withdrawals are open, and nobody has used one up. */
export default operations({
  ifAccountSet: () => ok([{ status: 'Y' }]),
  getRemainTime: needs('userId', () => ok({ totalDays: 30, lastDays: 0, remainTimes: 3 })),
})
