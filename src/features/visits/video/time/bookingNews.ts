/*
 * Words the news of a sent booking and leads to its record, or to cancelling one that turned out
 * to be superfluous. `bookingNews` binds the helpers to one kind of visit and hands them over as
 * callbacks.
 */
import { showToast, whileSending } from '@/core/notices'
import { openPage } from '@/core/pages'
import { awaitsDeposit } from '@/features/money/wallet'
import { announce, type SendingManner } from '@/ui'
import { cancelBooking } from '../records/cancelBooking'
import type { Booked, BookingWish, MadeBookings } from '../records/recordKind'
import { stateName } from '../records/states'

/** As much of a wish as is needed to speak of it. */
type Visit = Pick<BookingWish, 'perinfoname' | 'appointdate'>

const nameOf = ({ perinfoname, appointdate }: Visit) => `${perinfoname} ${appointdate}`

function describe(records: MadeBookings, booking: Booked, sent: Visit) {
  // A booking that tells no status is taken as waiting, so even an empty one can be spoken of.
  const { status = 'W' } = booking
  const visit = `${nameOf(sent)}的预约`
  if (records.hasDepositWindow && awaitsDeposit({ ...booking, status }))
    return `${visit}已提交，请马上支付押金，过了时间会自动取消`
  // 'Y' is told by the name of its state, 已通过; 'W' and a state without a name fall back to the
  // plain words of success.
  return visit + ((status !== 'W' && stateName(status)) || '已提交成功')
}

const show = (records: MadeBookings, { id }: Booked) =>
  openPage(...(id ? records.detailOf(id) : records.list))

async function offerToCancel(records: MadeBookings, extra: Booked, sent: Visit) {
  // Unlike in `describe`, a missing status does not pass for waiting here: nothing is offered for
  // cancelling unless its state is known.
  const { id, status = '', isExpired } = extra
  const news = `之前没有成功的预约（${nameOf(sent)}）后来也提交成功了，多了一条预约。`
  const offerToShow = async (msg: string) =>
    (await announce({ msg, cancelLabel: '我知道了', successLabel: '查看预约' })) && show(records, extra)

  // Without an id, or where cancelling is not possible, only an accepted extra is announced;
  // others pass in silence.
  if (!id || !records.canCancel(status, isExpired)) return status === 'Y' && offerToShow(news)
  const msg = `${news}是否取消多出的这一条？`
  if (!(await announce({ msg, cancelLabel: '都保留', successLabel: '取消这一条' }))) return
  const outcome = await whileSending(() => cancelBooking(records, id))
  // No outcome means that the family signed out or changed meanwhile, so nothing is said.
  if (outcome?.is === 'done') showToast(outcome.text)
  else if (outcome) await offerToShow(`多出的预约：${outcome.text}`)
}

/** How a booking is spoken of, on whichever page its outcome is learnt. */
export const bookingNews = <Wish extends Visit>(records: MadeBookings): SendingManner<Wish, Booked> => ({
  what: '预约',
  check: '查看预约记录或向单位核实',
  name: nameOf,
  describe: (booking, sent) => describe(records, booking, sent),
  show: (booking) => show(records, booking),
  onExtra: (extra, sent) => offerToCancel(records, extra, sent),
})
