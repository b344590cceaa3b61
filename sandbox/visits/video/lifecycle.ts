import { later, now, review, timeText } from '../../server/clock'
import { type Data, refuse } from '../../server/operations'
import { panelAction } from '../../server/panelAction'
import { linkedInmates } from '../../world/links'
import { writeMessage } from '../../world/messages'
import { type Account, accounts, familyOf } from '../../world/people'
import { type Unit, unit } from '../../world/units'
import { balance, shift } from '../../world/wallet'
import { type Booking, bookings, file, isOpen, visitor } from './bookings'
import { askForPlace, timesLeft } from './places'

const depositMinutes = 10
/** A booking can be cancelled until then. */
const hoursBefore = 2
const hoursLeft = ({ appointdate }: Booking) =>
  (Date.parse(`${appointdate.replace(' ', 'T')}:00+08:00`) - now().getTime()) / 3_600_000

/** The bookings of an account, the newest first, as they stand now: all, or those at one type of unit. */
export function bookingsOf(account: Account, type?: Unit['type']) {
  for (const one of bookings) if (one.status === 'W' && hoursLeft(one) < 0) one.status = 'O'
  return bookings.filter((one) => one.creuser === account.id && (!type || unit(one.syoufk).type === type))
}

export function bookingOf(account: Account, id: string) {
  const found = bookingsOf(account).find((one) => one.id === id)
  if (!found) throw refuse('未查询到该预约')
  return found
}

/** An approved booking that can no longer be cancelled. */
export const isExpired = (booking: Booking) => booking.status === 'Y' && hoursLeft(booking) < hoursBefore

export const waitsForDeposit = ({ status, depositPayStatus }: Booking) =>
  status === 'W' && depositPayStatus === 'N'

/**
 * Takes a place, or refuses. The same wish sent twice makes two bookings: it is the app that has to take care.
 */
export function book(account: Account, wish: Data): Booking {
  const { syoufk, percode, appointdate, family } = wish
  const inmate = linkedInmates(account, syoufk).find(({ code }) => code === percode)
  if (!inmate) throw refuse('您未关联该人员，无法预约')
  const ids = (family as Data[]).map(({ id }) => id)
  const visitors = familyOf(inmate).filter(({ id }) => ids.includes(id))
  if (!visitors.length || visitors.length !== ids.length) throw refuse('请选择已登记的家属')
  askForPlace(syoufk, appointdate)
  if (!timesLeft(percode)) throw refuse('本月预约次数已用完')

  const { payMode, depositAmount } = unit(syoufk)
  const booking = file(account, {
    type: 'phone',
    syoufk,
    percode,
    perinfoname: inmate.name,
    appointdate,
    familyinfoList: visitors.map(visitor),
    depositPayStatus: payMode === 'deposit' ? 'N' : '',
    depositAmount,
  })
  if (payMode !== 'deposit') startReview(booking)
  else if (balance(account, 'deposit') >= depositAmount) holdDeposit(booking)
  else
    later(
      depositMinutes,
      `${account.name}的押金支付时间结束`,
      () => lapse(booking),
      () => waitsForDeposit(booking),
    )
  return booking
}

const kinds = {
  phone: { name: '视讯电话', advice: '请在预约时间前十分钟保持手机畅通。' },
  meeting: { name: '现场会见', advice: '请携带身份证，提前十分钟到达。' },
  unrelated: { name: '非亲属会见', advice: '请携带身份证和工作证，提前十分钟到达。' },
}

export function startReview(booking: Booking) {
  const { creuser, perinfoname, appointdate } = booking
  const { name, advice } = kinds[booking.type]
  const visit = `${perinfoname}的${name}预约 ${appointdate}`
  review({
    title: visit,
    approve() {
      booking.status = 'Y'
      writeMessage(creuser, '预约已通过', `${visit} 已通过审核。\n${advice}`)
    },
    refuse() {
      close(booking, 'N', { result: '该时段无法安排，请改约其他时间。' })
      writeMessage(creuser, '预约未通过', `${visit} 未通过审核。\n${booking.result}`)
    },
    waits: () => booking.status === 'W',
  })
}

/** Ends a booking: its place is free again, and so is its deposit. */
function close(booking: Booking, status: 'N' | 'Q', why: Pick<Booking, 'note'> | Pick<Booking, 'result'>) {
  Object.assign(booking, { status }, why)
  if (booking.depositPayStatus === 'Y') moveDeposit(booking, 'frozen', 'deposit', '预约押金解冻')
}

export function cancel(booking: Booking, note = '家属取消预约') {
  if (!isOpen(booking) || isExpired(booking)) throw refuse('该预约已不能取消')
  close(booking, 'Q', { note })
}

/** The time to pay is over. */
export function lapse(booking: Booking) {
  if (waitsForDeposit(booking)) close(booking, 'Q', { note: '超时未支付押金，系统自动取消' })
}

/** Takes the deposit from what the family has ready for it; the unit looks at the booking from then on. */
export function holdDeposit(booking: Booking) {
  booking.depositPayStatus = 'Y'
  moveDeposit(booking, 'deposit', 'frozen', '预约押金冻结')
  startReview(booking)
}

type DepositPurse = 'deposit' | 'frozen'

function moveDeposit(booking: Booking, from: DepositPurse, to: DepositPurse, title: string) {
  const account = accounts.find(({ id }) => id === booking.creuser)!
  shift(account, from, to, booking.depositAmount, title, booking.id)
}

const unpaid = (account?: Account) => account && bookingsOf(account).find(waitsForDeposit)

panelAction('支付时间已过', ({ account }) => {
  const booking = unpaid(account)
  if (!booking) return '没有待支付押金的预约'
  booking.cretime = timeText(new Date(now().getTime() - depositMinutes * 60_000))
  lapse(booking)
  return `${booking.perinfoname}的预约已自动取消`
})
