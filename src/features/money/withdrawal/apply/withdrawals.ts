/*
 * Holds the rules of a withdrawal and the way it is sent. `getRemainTime` fetches the allowance,
 * `withdrawalProblems` judges it, and `withdrawals` describes how to send the request and how to
 * find it again among the records.
 */
import { isSince, sendOnce } from '@/core/sending'
import { askResult, endpointTable } from '@/core/server'
import { store } from '@/core/store'
import { balanceOf, type SubAccount, type SubBalances, subAccounts } from '@/features/money/wallet'
import type { Problem } from '@/ui'
import { getWalletRecord } from '../records/withdrawalRecords'
import { askWalletService } from '../walletService'
import type { WithdrawalKind } from './withdrawalKinds'

/** The balances, and how many withdrawals are left in a period of `totalDays`, of which `lastDays` have passed. */
export interface Allowance extends SubBalances {
  remainTimes?: number
  totalDays?: number
  lastDays?: number
  /** Both are set while the first top-up is too recent. */
  firstTime?: unknown
  first?: unknown
}

export const getRemainTime = async () =>
  (await askWalletService<Allowance>(endpointTable.getRemainTime)) ?? {}

/**
 * The order decides which text comes first when several conditions hold. A negative balance in one
 * account blocks withdrawals from the others too, since all of `subAccounts` are looked through.
 * An absent `remainTimes` is not 0 and blocks nothing.
 */
export function withdrawalProblems(allowance: Allowance, { walletType, empty }: WithdrawalKind): Problem[] {
  const { remainTimes, totalDays = 30, lastDays = 7 } = allowance
  const accounts = Object.keys(subAccounts) as SubAccount[]
  return [
    [remainTimes === 0, `当前无可提现次数,${totalDays - lastDays}天后可以重新提现`],
    [accounts.some((one) => balanceOf(allowance, one) < 0), '您有待支付的订单，请完成支付后再申请提现'],
    [balanceOf(allowance, walletType) <= 0, empty ?? `${subAccounts[walletType].name}余额不足，无法提现`],
  ]
}

const toAlipay = 2

/**
 * A record counts as the one sent if its amount is equal as a number, so "50" matches 50, if its
 * account is the same or not named, and if `isSince` accepts its time.
 */
export const withdrawals = sendOnce<{ amount: number; walletType: SubAccount }, true>({
  name: 'sentWithdrawal',
  mayRecur: true,

  async send({ amount, walletType }) {
    const request = { accountType: toAlipay, accountId: store.familyinfo.id, amount, walletType }
    await askResult(endpointTable.addWallet, request, { by: 'httpbd' })
    return true
  },

  // Not every record names its account.
  find: async (sent) =>
    (await getWalletRecord())
      .filter(
        ({ amount, walletType, commitTime }) =>
          Number(amount) === sent.amount &&
          (walletType || sent.walletType) === sent.walletType &&
          isSince(sent, commitTime),
      )
      .map(() => true),
})
