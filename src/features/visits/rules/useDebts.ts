/*
 * Prepares two reminders, one for an unpaid call and one for a deposit below zero. Each is looked
 * up by its own load hook, so neither lookup waits for the other, and its ref stays undefined
 * while nothing is known to be owed.
 */
import { shallowRef } from 'vue'
import { numFilter } from '@/core/format'
import { onLoad, openPage } from '@/core/pages'
import { type CostInfo, debtConsequences, discountOf, latestCharge, walletBalances } from '@/features/wallet'
import type { Reminder } from '../PayReminder.vue'

const lines = [
  '本次通话需要您支付通话费用，您可在24 小时内支付完毕，如超过24小时未支付：',
  ...debtConsequences,
]

/** A call that is not paid and a deposit below zero are both called to mind before a booking. */
export function useDebts() {
  const callDebt = shallowRef<Reminder>()
  const depositDebt = shallowRef<Reminder>()

  onLoad(async () => {
    const charge = await latestCharge()
    // The balance decides whether there is a debt, while the amount shown comes from
    // `consumeAcount`.
    if (charge && charge.balance < 0) callDebt.value = unpaidCall(charge)
  })
  onLoad(async () => {
    const owed = await depositBalance()
    if (owed < 0) depositDebt.value = unpaidDeposit(-owed)
  })

  return { callDebt, depositDebt }
}

function unpaidCall(charge: CostInfo): Reminder {
  const { payMode, consumeAcount = 0, callRecordsId } = charge
  return {
    title: payMode === 'postPayment' ? '存在待付款的订单' : '确认付款',
    amount: numFilter(Math.abs(Number(consumeAcount))),
    lines,
    button: '立即付款',
    pay() {
      // Only a bill paid afterwards needs the record's id and discount; with any other mode but
      // these two the button opens nothing.
      if (payMode === 'prePayment') return openPage('pages/video/pay/pay_detail')
      if (payMode !== 'postPayment') return undefined
      return openPage('pages/aiphone/bill_detail', { id: callRecordsId, discount: discountOf(charge) })
    },
  }
}

const unpaidDeposit = (amount: number): Reminder => ({
  title: '存在待付款的订单',
  amount,
  lines,
  button: '立即支付',
  pay: () => openPage('pages/aiphone/deposit/paytotal', { payment: { amount, appointIdList: [] } }),
})

/**
 * A failed lookup counts as 0, which is not below zero, so no reminder appears.
 */
async function depositBalance() {
  try {
    return (await walletBalances()).videoDepositBalance
  } catch (failure) {
    console.warn('The deposit balance is not known', failure)
    return 0
  }
}
