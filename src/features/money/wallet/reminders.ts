import { numFilter } from '@/core/format'
import { openPage, type Query, vouched } from '@/core/pages'
import { type CostInfo, debtConsequences, discountOf } from './costInfo'

/** Money that is missing, and where to pay it. */
export interface Reminder {
  title: string
  /** In yuan, as it is shown. */
  amount?: string | number
  /** Says what the amount is, where it is not what is to be paid. */
  amountIs?: string
  lines: readonly string[]
  button: string
  /** A second button, which puts it away. */
  cancel?: string
  pay: () => unknown
}

const debtLines = [
  '本次通话需要您支付通话费用，您可在24 小时内支付完毕，如超过24小时未支付：',
  ...debtConsequences,
]

/** `prepaid` is what the page of a prepaid call is told. A call that the deposit pays has no page: see `owedDeposit`. */
export function unpaidCall(charge: CostInfo, amount: CostInfo['consumeAcount'], prepaid?: Query): Reminder {
  const { payMode, callRecordsId } = charge
  return {
    title: payMode === 'postPayment' ? '存在待付款的订单' : '确认付款',
    amount: amount === undefined ? undefined : numFilter(Math.abs(Number(amount))),
    lines: debtLines,
    button: '立即付款',
    pay() {
      if (payMode === 'prePayment') return openPage('pages/video/pay/pay_detail', prepaid)
      if (payMode !== 'postPayment') return undefined
      return openPage('pages/aiphone/bill_detail', { id: callRecordsId, discount: discountOf(charge) })
    },
  }
}

export const payIntoDeposit = (amount: number | string, appointIdList: string[] = []) =>
  openPage('pages/aiphone/deposit/paytotal', vouched({ payment: { amount, appointIdList } }))

/** Nothing while calls have not taken the deposit below zero. */
export function owedDeposit(videoDepositBalance = 0): Reminder | undefined {
  if (!(videoDepositBalance < 0)) return undefined
  return {
    title: '存在待付款的订单',
    amount: numFilter(-videoDepositBalance),
    lines: debtLines,
    button: '立即支付',
    pay: () => payIntoDeposit(-videoDepositBalance),
  }
}

/** Of a booking that waits for its deposit. */
export const depositWanted = (perinfoname: string) => ({
  title: '押金待支付提醒',
  lines: [`您预约${perinfoname}的视讯电话已预约成功，押金待支付，请立即支付，支付后才可再次预约`],
})
