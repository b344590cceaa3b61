/*
 * Takes deposits for video visit bookings. Both payment operations end in `order`, which places a
 * deposit order carrying the booking ids. The callback given to `orderKind` credits the deposit
 * purse first and then holds the deposit of each named booking that still waits, so an order
 * without bookings only tops up the purse. The app asks for the outcome through
 * `billDetail_Deposit`.
 */
import type { endpoints } from '../../src/features/money/depositPayment/endpoints'
import { needs, ok, okByCode, operations, refuse } from '../server/operations'
import type { Booking } from '../visits/video/bookings'
import { bookingsOf, holdDeposit, waitsForDeposit } from '../visits/video/lifecycle'
import { orderKind, payDataFor, toldState } from '../world/orders'
import type { Account } from '../world/people'
import { balance, move } from '../world/wallet'

const waiting = (account: Account, ids: string[]) =>
  bookingsOf(account).filter((booking) => ids.includes(booking.id) && waitsForDeposit(booking))

/** A deposit that comes too late for its booking stays usable. */
export const deposits = orderKind<{ bookings: string[] }>('deposit', ({ code, amount, about }, account) => {
  // An order over zero yuan moves no money but still runs the loop below, so a booking that the
  // purse already covers gets its deposit held.
  if (amount) move(account, 'deposit', amount, '押金充值', code)
  for (const booking of waiting(account, about.bookings)) {
    // The balance is read anew for each booking, so whatever an earlier hold did to the purse
    // counts for the next one.
    if (balance(account, 'deposit') >= booking.depositAmount) holdDeposit(booking)
  }
})

/** What these bookings lack, whatever the app has worked out. */
function lacking(account: Account, ids: string[]) {
  const bookings = waiting(account, ids)
  if (!bookings.length) {
    const isPaid = ({ id, status, depositPayStatus }: Booking) =>
      ids.includes(id) && ['W', 'Y'].includes(status) && depositPayStatus === 'Y'
    throw refuse(bookingsOf(account).some(isPaid) ? '押金已支付，不用再付' : '该预约已取消，请重新预约')
  }
  const wanted = bookings.reduce((sum, { depositAmount }) => sum + depositAmount, 0)
  // With two bookings of 100 yuan and 50.5 in the purse this gives 149.5. A purse that covers
  // everything gives 0, not a negative amount.
  return Math.max(0, Math.round((wanted - balance(account, 'deposit')) * 100) / 100)
}

function order(account: Account, amount: number, bookings: string[], payMode: string) {
  const placed = deposits.place(account, amount, { bookings })
  return okByCode({
    orderCode: placed.code,
    payData: payDataFor(placed, payMode === '2' ? 'wechat' : 'alipay'),
  })
}

const payStatus = { paid: 1, closed: 2, settling: 7 }

export default operations<typeof endpoints>({
  payOrder: needs('appointId payMode', ({ caller, data: { appointId, payMode } }) =>
    order(caller, lacking(caller, [appointId]), [appointId], payMode),
  ),

  payRecharge: needs('appointIdList amount type payMode', ({ caller, data }) => {
    const { appointIdList, amount, type, payMode } = data
    // Type 1 pays for bookings and ignores the amount sent. Any other type is a plain top-up,
    // where text that is no number becomes NaN and is refused by the test below.
    if (type === '1') return order(caller, lacking(caller, appointIdList), appointIdList, payMode)
    return Number(amount) > 0 ? order(caller, Number(amount), [], payMode) : refuse('支付金额不正确')
  }),

  billDetail_Deposit: needs('orderCode', ({ caller, data }) => {
    const order = deposits.find(caller, data.orderCode)
    const state = toldState(order)
    // That nobody has paid it is told by a no.
    return state === 'unpaid'
      ? refuse('订单未支付', { status: 0 })
      : ok({ payStatus: payStatus[state], paySucTime: order.paidAt })
  }),
})
