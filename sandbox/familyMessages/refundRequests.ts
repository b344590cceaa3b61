/*
 * Takes a family's refund requests for messages and plans, withdraws them and shows how they
 * stand. An application first finds the message or plan and checks that it qualifies; then
 * `askForRefund` records it and starts the staged decisions. Withdrawal and details both look the
 * refund up through `refundOf`.
 */
import { type Data, needs, ok, operations, refuse } from '../server/operations'
import type { Account } from '../world/people'
import { chargeOf, familyMessageOf } from './messages'
import { isInUse, planCharge, planRefund, plansOf } from './plans'
import { askForRefund, refunds, triesLeft, withdrawRefund } from './refunds'
import { canBeRefunded } from './rows'

/**
 * Another account's refund gets the same refusal as an unknown id.
 */
function refundOf(account: Account, id: unknown) {
  const refund = refunds.find((one) => one.id === id && one.account === account.id)
  if (!refund) throw refuse('未查询到该退款申请')
  return refund
}

function ofMessage(account: Account, { orderId, refundReason }: Data) {
  const message = familyMessageOf(account, orderId)
  if (!canBeRefunded(message)) throw refuse('该家信不能申请退款')
  const charge = chargeOf(message)
  return askForRefund(charge, charge.amount, refundReason)
}

/**
 * The order is the plan's charge, but the amount is worked out by `planRefund`, not read off that
 * charge.
 */
function ofPlan(account: Account, { orderId, refundReason }: Data) {
  const plan = plansOf(account).find(({ id }) => id === orderId)
  if (!plan || !isInUse(plan)) throw refuse('该套餐不能申请退款')
  return askForRefund(planCharge(plan), planRefund(account, plan), refundReason)
}

export default operations({
  /** `messageType` 1 is a plan, 3 a message. */
  refundRecordApply: needs('type orderId messageType refundReason', ({ caller, data }) => {
    const apply = Number(data.messageType) === 1 ? ofPlan : ofMessage
    apply(caller, data)
    return ok()
  }),

  refundRecordCancle: needs('id messageType', ({ caller, data }) => {
    withdrawRefund(refundOf(caller, data.id))
    return ok('')
  }),

  refundRecordDetail: needs('id', ({ caller, data }) => {
    const refund = refundOf(caller, data.id)
    // `remainTime` counts tries, not time: 3 less all requests for the order, withdrawn ones
    // included, so 1 after two requests.
    const { id, order, status, amount, reason, denyReason, cretime } = refund
    return ok({
      id,
      status,
      refundCode: `TK${cretime.replace(/\D/g, '')}${id.replace(/\D/g, '')}`,
      predictMoney: amount,
      type: 'MESSAGE_REFUND',
      refundReason: reason,
      cretime,
      denyReason,
      remainTime: triesLeft(order),
    })
  }),
})
