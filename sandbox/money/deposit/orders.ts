/*
 * Turns deposit payments into the rows that the app lists, and shows what was spent from each. The
 * state of an order is combined with its refunds, which come from refundedOf, while paymentsOf
 * tells which calls it has paid. Deposits held by bookings are a separate list, built from the
 * movements of the frozen purse.
 */
import { needs, okByCode, operations, page } from '../../server/operations'
import { bookingsOf } from '../../visits/video/lifecycle'
import type { Order } from '../../world/orders'
import type { Account } from '../../world/people'
import { entriesOf } from '../../world/wallet'
import { deposits } from '../depositPayment'
import { billOf } from '../wallet'
import { paymentsOf, refundedOf } from './refunds'

const orderStatus = { unpaid: 0, paid: 1, closed: 2, settling: 7 }
const payModes = { alipay: 1, wechat: 2, unionpay: 3 }
/**
 * Stands for an order that names no payment service in by.
 */
const fromBalance = 4

function orderRow(account: Account, { code, state, by, amount, cretime, paidAt }: Order) {
  const refunded = refundedOf(account, code)
  // A refund still under way outranks finished ones, so the row gives 5 until they have all
  // arrived and 4 after that. Without refunds, the order's own state decides. Denied, cancelled
  // and failed refunds do not appear here, as refundedOf drops them.
  const refundStatus = (refunded.find(({ status }) => status !== 'REFUNDED') ?? refunded[0])?.status
  return {
    id: code,
    orderCode: code,
    orderStatus: refundStatus ? (refundStatus === 'REFUNDED' ? 4 : 5) : orderStatus[state],
    payMode: by ? payModes[by] : fromBalance,
    payCost: amount,
    payTime: cretime,
    paySucTime: paidAt,
    refundMoney: refunded.reduce((sum, { cents }) => sum + cents, 0) / 100,
    refundStatus,
  }
}

/** One for each booking that holds its deposit now. */
const frozenRows = (account: Account) =>
  bookingsOf(account).flatMap(({ id, perinfoname, appointdate, status }) => {
    const last = entriesOf(account, 'frozen').find(({ about }) => about === id)
    // A booking counts as holding its deposit when the entry found put money into the frozen
    // purse. A negative entry means that the money has left again.
    if (!last || last.cents <= 0) return []
    const booking = { appointId: id, perinfoname, appointDate: appointdate, checkStatus: status }
    return { id: last.id, freezeStatus: 'Y', payCost: last.cents / 100, paySucTime: last.time, ...booking }
  })

export default operations({
  videoDepositOrderList: needs('page.pageNo page.pageSize data', ({ caller, data }) => {
    // The same operation serves both lists, and this flag selects the held deposits instead of the
    // orders.
    if (data.data.freezeStatus === 'Y') return okByCode(page(frozenRows(caller), data.page))
    const rows = deposits.of(caller).map((order) => orderRow(caller, order))
    return okByCode(page(rows, data.page))
  }),

  videoDepositOrderListDtl: needs('id', ({ caller, data }) =>
    okByCode(orderRow(caller, deposits.find(caller, data.id))),
  ),

  expenseDetails: needs('data.id page.pageNo page.pageSize', ({ caller, data }) => {
    const { code } = deposits.find(caller, data.data.id)
    // An order that is not paid is missing from paymentsOf and has no expenses.
    const expenses = paymentsOf(caller).find((one) => one.code === code)?.expenses ?? []
    // The payment into the deposit carries the order's code, so it is listed after the calls that
    // it has paid.
    const paidIn = entriesOf(caller, 'deposit').filter(({ about }) => about === code)
    return okByCode(page([...expenses, ...paidIn].map(billOf), data.page))
  }),
})
