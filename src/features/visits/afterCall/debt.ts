import { numFilter } from '@/core/format'
import { openPage } from '@/core/pages'
import { type CostInfo, discountOf, payIntoDeposit } from '@/features/money/wallet'

/** A post-paid call is paid on its bill, and a deposit is made up. Every other debt ends with a top-up. */
export function payDebt(charge: CostInfo, topUp: () => unknown) {
  const { payMode, callRecordsId: id, balance, consumeAcount } = charge
  if (payMode === 'postPayment')
    return openPage('pages/aiphone/bill_detail', { id, discount: discountOf(charge), model: 'audioAndVideo' })
  if (payMode !== 'deposit') return topUp()
  return payIntoDeposit(numFilter(balance < 0 ? -balance : consumeAcount))
}
