/*
 * Turns a wish for a reception into a reservation that waits for an answer. The warden is looked
 * up among those offered to this account, then the free places are counted, and after both checks
 * a row with status '0' goes to the front of the shared list. The same object is captured by the
 * callbacks given to review, so approving or refusing changes the row that the list holds.
 */
import { review, timeText } from '../../server/clock'
import { type Data, refuse } from '../../server/operations'
import type { Account } from '../../world/people'
import { type Reservation, reservations } from './reservations'
import { freePlaces } from './times'
import { wardensFor } from './wardens'

/** Takes a place, or refuses. The same wish sent twice makes two reservations: it is the app that has to take care. */
export function reserve(account: Account, { syoufk, wardenId, prisonersId, startDate, endDate }: Data) {
  const warden = wardensFor(account, syoufk).find(
    ({ jqzid, perinfoid }) => jqzid === wardenId && perinfoid === prisonersId,
  )
  if (!warden) throw refuse('未查询到该监区长')
  // A row with status '0' or '1' takes up a place, so the count has to come before the new row is
  // added, or it would count against itself.
  if (freePlaces(wardenId, startDate, endDate) <= 0) throw refuse('该时间段已约满，请选择其他时间段')
  const reservation: Reservation = {
    id: `reservation-${reservations.length + 1}`,
    account: account.id,
    syoufk,
    wardenId,
    wardenName: warden.jqzname,
    prisonersName: warden.pername,
    startDate,
    endDate,
    cretime: timeText(),
    status: '0',
    remark: '',
  }
  reservations.unshift(reservation)
  review({
    title: `${account.name}预约监区长${warden.jqzname}`,
    approve: () => {
      reservation.status = '1'
    },
    refuse: () => {
      Object.assign(reservation, { status: '2', remark: '监区长当天外出开会，请改约其他日期。' })
    },
    waits: () => reservation.status === '0' && reservation.startDate > timeText(),
  })
}
