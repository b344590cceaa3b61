/*
 * Gives two demo families their partners and commissions on the first day. The remittance demo is
 * imported first because it creates `family-10`, which is looked up here without a check for a
 * missing account.
 */
import '../remittance/demo'
import { asAt, dayText, now } from '../../server/clock'
import { onFirstDay } from '../../server/state'
import { demoFamily } from '../../world/demoFamily'
import { accounts } from '../../world/people'
import { earn } from './income'
import { type Invited, partners } from './partners'

const invited = (name: string, daysAgo: number, by?: string): Invited => ({
  name,
  bindTime: `${dayText(-daysAgo)} 09:30:00`,
  by,
})

onFirstDay('demo partners', () => {
  // Going back the day of the month plus a few days lands in last month: on the 15th, `today + 5`
  // is 20 days ago.
  const today = Number(dayText().slice(8))
  const daysAgo = (days: number, job: () => unknown) => asAt(now().getTime() - days * 24 * 3600_000, job)
  const [first, second] = [demoFamily.id, 'family-10'].map((id) => accounts.find((one) => one.id === id)!)

  // Has earned 32.50 yuan last month, and may apply for the next level.
  partners[first!.id] = { level: 1, scheme: 'both', invited: [invited('阿芳', 70), invited('老周', 65)] }
  // Of last month's three commissions, 20 and 12.50 yuan count as earned. The 3 yuan between them
  // are deducted, so they never reach the purse.
  daysAgo(today + 20, () => earn(first!, '阿芳', 200, { settleStatus: 'Y' }))
  daysAgo(today + 12, () => earn(first!, '老周', 30, { settleStatus: 'Y', deductStatus: 'Y' }))
  daysAgo(today + 5, () => earn(first!, '老周', 125, { settleStatus: 'Y', type: 2 }))
  daysAgo(1, () => earn(first!, '阿芳', 26))
  earn(first!, '老周', 18)

  partners[second!.id] = {
    level: 2,
    scheme: 'money',
    invited: [invited('小梅', 90), invited('陈姐', 80), invited('平安是福', 62, '小梅')],
  }
  daysAgo(today + 3, () => earn(second!, '平安是福', 88, { settleStatus: 'Y' }))
})
