/*
 * Finds out whether the family may withdraw its balance and words the answer.
 * `fetchWithdrawalRule` joins the server's switch with the allowance, and `withdrawalAnswer`
 * weighs both against the balance without asking anything further. Its checks run from the general
 * to the particular, and the first that applies decides.
 */
import { dateFormat, toDate } from '@/core/format'
import { endpointTable, httpbd, serverToday } from '@/core/server'
import { store } from '@/core/store'
import type { Balances } from '@/features/money/wallet'
import { type Allowance, getRemainTime } from '@/features/money/withdrawal'
import type { DialogOptions } from '@/ui'

export interface WithdrawalRule extends Allowance {
  isOpen: boolean
}

export async function fetchWithdrawalRule(): Promise<WithdrawalRule> {
  const { id = '' } = store.familyinfo
  const header = { 'Content-Type': 'application/json', SYS_SIGN: 'app', ACCESSTOKEN: id }
  // Both are asked at once, and if either fails there is no rule at all.
  const [setting, allowance] = await Promise.all([
    httpbd<{ status: string }[] | null>(endpointTable.ifAccountSet, {}, { method: 'POST', header }),
    getRemainTime(),
  ])
  // A missing setting counts as "N", so withdrawal stays closed unless the server says otherwise.
  return { isOpen: (setting.result?.[0]?.status ?? 'N') !== 'N', ...allowance }
}

const notice = (msg: string) => ({ msg, cancelLabel: null, successLabel: '确定' })

/** A short refusal, or a dialog; only one that `isPossible` leads on. */
export function withdrawalAnswer(
  rule: WithdrawalRule,
  { balance, extraBalance = 0 }: Pick<Balances, 'balance' | 'extraBalance'>,
): string | (DialogOptions & { isPossible?: true }) {
  const closed = '暂时不能提现，请谅解'
  if (!rule.isOpen) return closed
  if (balance < 0) return '不能提现，已欠费，请尽快充值'
  // Only 0 gets here, as debts have been answered above. Gifts change the wording but never make a
  // withdrawal possible.
  if (!balance) return `${extraBalance > 0 ? '' : '不可提现，'}可用金额为0,赠送余额不可提现`

  const { remainTimes, totalDays = 0, lastDays = 0 } = rule
  if (rule.firstTime && rule.first) return notice('首次充值需7天后才能提现')
  if (Number(remainTimes) > 0)
    return { msg: '余额提现后您将无法接听家属来电,\n确定提现吗？', isPossible: true }
  // An unknown number of withdrawals closes the way; only a plain 0 goes on to name a date.
  if (remainTimes !== 0) return closed
  const day = toDate(serverToday())
  // `setDate` carries days over into the next month: 25 January plus 20 is day 45, which becomes
  // 14 February.
  day.setDate(day.getDate() + (totalDays - lastDays))
  return notice(`提现间隔天数为${totalDays}天\n请于 ${dateFormat('YYYY-m-d', day)}后再发起提现`)
}
