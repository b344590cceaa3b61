/*
 * Turns the gathered choices into a booking by video and sends it through `meetingOnce`, which
 * looks for the meeting in the unit's lists by inmate and time. A wish therefore carries both the
 * `filter` that is sent and the plain names by which a record is recognised.
 */
import { endpointTable, type Failure, saysYes } from '@/core/server'
import { store } from '@/core/store'
import { type Choice, startOf } from '@/features/visits/booking'
import { meetingOnce } from '../../meetingOnce'
import { meetingsAt, type RemoteMeeting } from '../../records/remoteMeetings'
import { askUnit } from '../../unitServer'
import type { Meeting } from '../meetingFlow'

/**
 * Missing names become empty strings, since records are compared by them.
 */
export const remoteWish = ({ server, place, inmate, family }: Meeting, choice: Choice) => ({
  unit: { url: server, name: inmate.syouname ?? '' },
  pername: inmate.name ?? '',
  famsyouname: place.syouname ?? '',
  start: startOf(choice),
  filter: {
    familyinfos: family.map(({ id }) => id),
    famsyoufk: place.syoufk,
    ordercardno: store.familyinfo.idcard,
    ordername: store.familyinfo.name,
    orderphone: store.familyinfo.phone,
    perinfofk: inmate.id,
    year: choice.date,
    time: choice.slot,
    type: 'APP',
  },
})
export type RemoteWish = ReturnType<typeof remoteWish>

/** By the address of a unit's server. */
export const remoteSending = meetingOnce<RemoteWish, Partial<RemoteMeeting>>({
  name: 'remoteMeeting',
  // The address comes from the wish, not from the key given to `remoteSending`, so both have to be
  // the same.
  async send({ unit, filter }) {
    // Both statuses must say yes. The one that fails replaces the outer status in what is thrown:
    // an outer 1 with an inner '0' fails with '0'.
    const reply = await askUnit<{ status: number }>(unit.url, endpointTable.sent_video_meeting, { filter })
    // Only the outer one may be missing.
    for (const status of [reply.status ?? 1, reply.result?.status])
      if (!saysYes({ status })) throw { ...reply, status } satisfies Failure
    // No id is taken from the answer; `idOf` finds one only in a listed record.
    return {}
  },
  recordOf: ({ pername, famsyouname, start }) => ({ pername, famsyouname, reservationdate: start }),
  list: (state, { unit }) => meetingsAt(unit.url, state),
  idOf: ({ reservationfk }) => reservationfk,
  /** The records are then those of this unit, no longer of the one before. */
  forget({ unit }) {
    store.search_longmeeting_url = unit
  },
})
