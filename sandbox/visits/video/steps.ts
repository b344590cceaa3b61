/*
 * Answers the app's requests on the way to a video visit: whether a unit is taking bookings, whom
 * the caller may visit, which slots have room, what deposit is due, and the booking itself. The
 * handlers keep no state; they shape what places, lifecycle and the world modules return. The rows
 * of inmates and the slot table are built by exported functions that the operations at the end
 * reuse.
 */
import { type Call, needs, ok, okByCode, operations } from '../../server/operations'
import { isopenFor } from '../../world/applications'
import { linkedInmates } from '../../world/links'
import { familyOf, type Inmate } from '../../world/people'
import { unit } from '../../world/units'
import { balance } from '../../world/wallet'
import { bookOnSite } from '../onSite/onSiteBookings'
import { book, bookingsOf, waitsForDeposit } from './lifecycle'
import { freePlaces, isTaking, offeredDays, slots, timesLeft } from './places'

/** Below this a call cannot be put through, in yuan. */
const minWallet = 5

/** An inmate with everybody who may be booked for a visit. */
const visitRow = (inmate: Inmate) => ({
  code: inmate.code,
  avatar: '',
  perinfo: {
    code: inmate.code,
    name: inmate.name,
    syoufk: inmate.syoufk,
    ouname: unit(inmate.syoufk).name,
    available_times: timesLeft(inmate.code),
  },
  familyinfo: familyOf(inmate).map(({ id, name, idcard, relation, phone }) => ({
    id,
    name,
    idcard,
    relation,
    phone,
    avatar: '',
  })),
  video_meeting_limit: unit(inmate.syoufk).callerJoins ? 'on' : 'off',
})

export const inmateRows = ({ data, caller }: Call) => ({
  rows: linkedInmates(caller, data.syoufk).map(visitRow),
})

export const slotTable = needs('syoufk phone creuser percode', ({ data }) => {
  const days = offeredDays()
  // The heading row holds only the days, while every row below starts with its slot. So days[0]
  // heads the second cell of a row: with two days, a row is the slot and two counts.
  const rows = slots.map((slot) => [
    slot,
    ...days.map((day) => freePlaces(data.syoufk, day, slot, data.type)),
  ])
  return ok({ rows: [days, ...rows] })
})

/**
 * Shared by bookingFields and the booking operation below, so a name added here is asked of both,
 * and of visits on site too.
 */
const visitFields = 'syoufk percode perinfoname appointdate creuser family'
export const bookingFields = `${visitFields} followman note=`

export default operations({
  hasOpenTime: needs('syoufk', ({ data }) => {
    const { name } = unit(data.syoufk)
    // A unit that is closed for booking is an ordinary answer with status 0 and a message, not a
    // refusal.
    return isTaking(data.syoufk)
      ? okByCode({ status: 1, message: '' })
      : okByCode({ status: 0, message: `${name}当前不在预约时间内，请稍后再试` })
  }),

  reqAiphoneSelectfamilyinfo: needs('syoufk type', (call) => ok(inmateRows(call))),

  reqGetUseBindSyouByphone: needs('phone', ({ caller }) =>
    ok(
      linkedInmates(caller)
        .filter(({ syoufk }) => unit(syoufk).type === 'JIANYU')
        .map((inmate) => {
          const { name } = unit(inmate.syoufk)
          // An application with result Y or W outranks the unit's own setting, so a family that
          // has applied to a unit set to N sees no tip.
          const isOpen = isopenFor(caller, inmate.syoufk) !== 'N'
          return { ...visitRow(inmate), showTips: !isOpen, tips: isOpen ? '' : `${name}尚未开通视讯电话预约` }
        }),
    ),
  ),

  isRemindRecharge: needs('id', ({ caller }) => {
    const own = balance(caller, 'video')
    // Exactly 5 yuan is enough: 5 gives 'no', 4.99 gives 'yes'.
    return okByCode({ isRemind: own < minWallet ? 'yes' : 'no', balance: own, tips: '', minWallet })
  }),

  appointmentAmount({ caller }) {
    // The same filtered list is both summed and returned, so the amount matches the rows: two
    // waiting deposits of 20 make 40, and none makes 0.
    const appointList = bookingsOf(caller).filter(waitsForDeposit)
    return okByCode({
      usableDepositBalance: balance(caller, 'deposit'),
      freezeDepositBalance: balance(caller, 'frozen'),
      videoDepositBalance: balance(caller, 'deposit', 'frozen'),
      payDepositAmount: appointList.reduce((sum, { depositAmount }) => sum + depositAmount, 0),
      appointList,
    })
  },

  reqAiphoneSelecttimerpc: slotTable,
  /** Only visits on site name their type. Of a call it tells no more than what is still to be paid. */
  reqAiphoneAddaiphoneappoint: needs(`${visitFields} followman|type note=|type`, ({ data, caller }) => {
    if (data.type) return ok(bookOnSite(caller, data))
    const { id, payMode, depositPayStatus, depositAmount } = book(caller, data)
    return ok({ id, payMode, depositPayStatus, depositAmount })
  }),
})
