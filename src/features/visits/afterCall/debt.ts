import { numFilter } from '@/core/format'
import { showToast, whileLoading } from '@/core/notices'
import { openPage, useGoOn } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { useAction } from '@/core/use'
import { type CostInfo, discountOf, payIntoDeposit } from '@/features/money/wallet'

/** A post-paid call is paid on its bill, and a deposit is made up. Every other debt ends with a top-up. */
export function payDebt(charge: CostInfo, topUp: () => unknown) {
  const { payMode, callRecordsId: id, balance, consumeAcount } = charge
  if (payMode === 'postPayment')
    return openPage('pages/aiphone/bill_detail', { id, discount: discountOf(charge), model: 'audioAndVideo' })
  if (payMode !== 'deposit') return topUp()
  return payIntoDeposit(numFilter(balance < 0 ? -balance : consumeAcount))
}

/**
 * For a page that shows a debt, which may have been paid since, also on another phone: `find` renews what it shows, and
 * only what is still owed is paid.
 */
export function useDebtPayment(
  find: () => Promise<CostInfo | undefined>,
  isOwed: (charge: CostInfo) => boolean,
  pay: (charge: CostInfo) => unknown,
) {
  const goOn = useGoOn()
  const { run } = useAction(async () => {
    const answer = await whileLoading(find, { title: '查询费用中' }).then(
      (charge) => ({ charge }),
      tellFailure,
    )
    const charge = answer?.charge
    if (charge && isOwed(charge)) await goOn(() => pay(charge))
    else if (answer) showToast('这笔费用已经付清，不用再付')
  })
  return run
}
