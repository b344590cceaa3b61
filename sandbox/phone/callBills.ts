/*
 * Serves the bills of single calls: two forms of the detail, and the order that pays one. Each
 * operation first fetches the call through `ownCall`, so a bill is found only among the caller's
 * own calls. Payment runs through `bills`, whose orders carry the call's id; its handler writes
 * `payStatus` back on the shared call record, which the details and the next attempt to pay then
 * read.
 */
import type { endpoints } from '../../src/features/phone/callBills/endpoints'
import { needs, ok, okByCode, operations, refuse } from '../server/operations'
import { type CallRecord, calls, callsOf } from '../world/calls'
import { orderKind, payDataFor, toldState } from '../world/orders'
import type { Account } from '../world/people'
import { unit } from '../world/units'

/**
 * An order holds just the call's id, so the record is looked up again here. Once `payStatus` is 1,
 * `payCallOrder` refuses the call.
 */
const bills = orderKind<{ call: string }>('callBill', ({ about }) => {
  calls.find(({ id }) => id === about.call)!.payStatus = 1
})

/**
 * Throws instead of returning the refusal, so callers can use the result unchecked. A call of
 * another account is refused like an unknown id.
 */
function ownCall(account: Account, id: string) {
  const call = callsOf(account).find((one) => one.id === id)
  if (!call) throw refuse('未查询到该账单', { code: 200 })
  return call
}

const ordersFor = (account: Account, call: CallRecord) =>
  bills.of(account).filter(({ about }) => about.call === call.id)

/** The order whose money has come, or is on its way. */
const paymentOf = (account: Account, call: CallRecord) =>
  ordersFor(account, call).find(({ state }) => ['settling', 'paid'].includes(state))

/**
 * Keyed by an order's `by` or a call's `payMode`. A call billed afterwards has no mode until an
 * order pays it.
 */
const consumeModes = { alipay: 1, wechat: 2, unionpay: 3, prePayment: 4, deposit: 6, postPayment: undefined }

export default operations<typeof endpoints>({
  billDetail_new: needs('callRecordsId', ({ caller, data }) => {
    const call = ownCall(caller, data.callRecordsId)
    const { id, syoufk, startTm, callLen, type, fee, payMode, payStatus } = call
    const payment = paymentOf(caller, call)
    // A bill not yet paid is told as 7 while one of its orders settles; a `payStatus` of 1 wins
    // over that.
    const isSettling = ordersFor(caller, call).some((order) => toldState(order) === 'settling')
    return ok({
      callRecordsId: id,
      orgName: unit(syoufk).name,
      startTm,
      callLen,
      type,
      payStatus: payStatus !== 1 && isSettling ? 7 : payStatus,
      oweAmount: fee,
      payTime: startTm,
      consumeMode: consumeModes[payment?.by ?? payMode],
      paySucTime: payment?.paidAt,
      tradeNo: payment?.code,
    })
  }),

  /** The older service answers with the record alone. */
  billDetail: needs('id', ({ caller, data }) => {
    const { syoufk, startTm, callLen, type, fee } = ownCall(caller, data.id)
    return {
      orgName: unit(syoufk).name,
      startTm: startTm.replace(' ', 'T'),
      callLen,
      type,
      consumeAcount: fee,
    }
  }),

  payCallOrder: needs('callRecordsId consumeMode', ({ caller, data }) => {
    const call = ownCall(caller, data.callRecordsId)
    if (call.payStatus === 1) return refuse('该账单已支付')
    // Between paying and settling `payStatus` is not yet 1, so the orders are asked as well, or a
    // bill could be paid twice.
    if (paymentOf(caller, call)) return refuse('该账单正在支付中，请勿重复支付')
    const order = bills.place(caller, call.fee, { call: call.id })
    // Only the string '2' means WeChat; whatever else is sent gives Alipay.
    return okByCode(payDataFor(order, data.consumeMode === '2' ? 'wechat' : 'alipay'))
  }),
})
