/*
 * Lets a family pay for a message, ask how its payment stands, give up an attempt, and cancel or
 * hide orders. The message is first looked up among the caller's own, so a foreign id is refused.
 * The state of its charge then decides what is allowed, and `standingOf` turns the same charge
 * into the code that the app shows.
 */
import { needs, ok, okByCode, operations, refuse } from '../server/operations'
import { payDataFor } from '../world/orders'
import { alipay, mustBeUnpaid, payFrom } from './charges'
import {
  cancelMessage,
  chargeOf,
  type FamilyMessage,
  familyMessageOf,
  familyMessagesOf,
  standingOf,
} from './messages'

const titleOf = ({ type, perinfoName }: FamilyMessage) =>
  type === '1' ? `给${perinfoName}发送家信` : `查看${perinfoName}的来信`

export default operations({
  /** Without pay data the message is paid. */
  familyMessagePay: needs('messageId payMode', ({ caller, data }) => {
    const message = familyMessageOf(caller, data.messageId)
    const charge = chargeOf(message)
    mustBeUnpaid(charge)
    // A new attempt wipes out the failure of the last one, even if the wallet then turns out too
    // empty.
    message.hasFailed = false
    if (String(data.payMode) === alipay) {
      const payData = payDataFor(charge, 'alipay')
      // There is no pay data where nothing is due, and the app takes the bare reply as paid.
      return okByCode(payData && { payData })
    }
    payFrom(['letter'], caller, charge, titleOf(message))
    return okByCode()
  }),

  tmFamilyMessageGetOrderStatus: needs('messageId', ({ caller, data }) =>
    okByCode({ payStatus: standingOf(familyMessageOf(caller, data.messageId)) }),
  ),

  /** Nobody pays in the app any more, which from then on would be refused there. */
  changeOrderStatus: needs('messageId payStatus', ({ caller, data }) => {
    const charge = chargeOf(familyMessageOf(caller, data.messageId))
    if (charge.state !== 'unpaid') return refuse('订单已支付或正在支付，请稍后查看')
    // Takes the standing from "10" back to "0", so that the message can be paid in another way.
    charge.by = undefined
    return okByCode('')
  }),

  reqCancelOrDel: needs('messageId payStatus|deleted', ({ caller, data }) => {
    const message = familyMessageOf(caller, data.messageId)
    if (data.deleted !== 'Y') {
      cancelMessage(message)
      return ok('')
    }
    if (!['5', '6', '7'].includes(standingOf(message))) return refuse('该订单还不能删除')
    // Merely marks it: the message itself stays with the family.
    message.isOrderDeleted = true
    return ok('')
  }),

  cancelAll: needs('messageMode', ({ caller, data }) => {
    // Picks by the same condition that `cancelMessage` checks, so the loop below does not throw
    // halfway.
    const unpaid = familyMessagesOf(caller).filter(
      (one) => one.type === '1' && one.mode === Number(data.messageMode) && chargeOf(one).state === 'unpaid',
    )
    if (!unpaid.length) return refuse('没有可以取消的订单')
    unpaid.forEach(cancelMessage)
    return ok('')
  }),
})
