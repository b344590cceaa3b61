import type { endpoints } from '../../../src/features/days/dailyGold/endpoints'
import { timeText } from '../../server/clock'
import { needs, okByCode, operations } from '../../server/operations'
import { state } from '../../server/state'
import type { Account } from '../../world/people'
import { inWords } from '../dates'

/** For which people earn gold, and where it buys something. */
export const activityId = '1'

/** What came and went; everything else is counted from it. */
interface Movement {
  id: string
  account: string
  /** A day's sign-in, or the id of the rule or the product. */
  of: string
  operateName: string
  drawTime: string
  gold: number
}

/** The newest first. */
export const goldMovements = state<Movement[]>('goldMovements', () => [])

export const movementsOf = ({ id }: Account, of?: string) =>
  goldMovements.filter((one) => one.account === id && (of ?? one.of) === one.of)
export const goldOf = (account: Account) => movementsOf(account).reduce((sum, { gold }) => sum + gold, 0)

export function move({ id: account }: Account, gold: number, of: string, operateName: string) {
  const id = `gold-${goldMovements.length + 1}`
  goldMovements.unshift({ id, account, of, operateName, drawTime: timeText(), gold })
}

export default operations<typeof endpoints>({
  goldRecord: needs('dateTime', ({ caller, data }) =>
    okByCode(movementsOf(caller).filter(({ drawTime }) => inWords(drawTime).startsWith(data.dateTime))),
  ),
})
