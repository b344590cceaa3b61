/*
 * Lets a family find a warden and a free time, reserve a talk, list its talks and cancel one.
 * Lists and cancellations both go through `reservationsOf`, which first brings each status up to
 * date with the clock and then keeps to the caller's own.
 */
import { needs, okByCode, operations, page, refuse } from '../../server/operations'
import { unitsOf } from '../../world/links'
import { mustBe } from '../../world/people'
import { type Reservation, reservationsOf } from './reservations'
import { reserve } from './reserve'
import { timeTable } from './times'
import { wardensFor } from './wardens'

const rowOf = ({ id, wardenName, prisonersName, startDate, status, remark }: Reservation) => ({
  id,
  wardenName,
  prisonersName,
  startDate,
  status,
  remark,
})

export default operations({
  /** Binding a unit names no service: every linked unit counts that has this one. */
  warden_open: needs('type', ({ data, caller }) => {
    const open = unitsOf(caller).filter(({ services }) => services.includes(data.type))
    return okByCode({ data: open.map(({ syoufk, name }) => ({ syoufk, syouName: name })) })
  }),

  get_warden_info: needs('syoufk', ({ data, caller }) =>
    okByCode({ result: wardensFor(caller, data.syoufk) }),
  ),
  get_warden_time: needs('syoufk jqzid', ({ data }) => okByCode({ result: timeTable(data.jqzid) })),

  submit_warden_reservation: needs(
    'syoufk wardenId wardenName prisonersId prisonersCode prisonersName startDate endDate relation',
    ({ data, caller }) => {
      reserve(caller, data)
      return okByCode()
    },
  ),

  /** One by its `id`, or all of a family, or those in one state; those that wait are only found among all. */
  warden_reservationList: needs('id|userId', ({ data, caller }) => {
    // With an `id` the user need not be named, as the search is confined to the caller's
    // reservations anyway.
    if (!data.id) mustBe(caller, data.userId)
    const wanted = reservationsOf(caller)
      .filter(({ id }) => !data.id || id === data.id)
      .filter(({ status }) => !data.status || (status === data.status && status !== '0'))
    return okByCode(page(wanted.map(rowOf), data))
  }),

  cancel_warden_reservation: needs('id status', ({ data, caller }) => {
    // A talk that is unknown, someone else's or already past its start fails the same check: the
    // first two are not found, and the last has just turned from 0 to 5. What is found is the
    // stored object itself, so setting its status is enough.
    const reservation = reservationsOf(caller).find(({ id }) => id === data.id)
    if (reservation?.status !== '0' || data.status !== '4') return refuse('该预约已不能取消')
    reservation.status = data.status
    return okByCode()
  }),
})
