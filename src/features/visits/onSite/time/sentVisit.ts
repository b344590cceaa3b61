/*
 * Tells bookOnce how to send a visit in person and how to find bookings like it among those
 * already listed.
 */
import { type AppointmentRecord, api } from '@/core/server'
import { bookOnce, isSameStart } from '@/features/visits/booking'
import { type Booked, isBookingOver } from '@/features/visits/video'
import type { OnSiteRequest } from '../onSiteRequest'
import { bookingsFor } from '../records/onSiteBookings'

/**
 * The time is optional while a request is being prepared, but sending and comparing need it.
 */
type DatedRequest = OnSiteRequest & { appointdate: string }

/** Listed visits may lack the id of their unit. */
const isSameVisit = (sent: DatedRequest, { syoufk, perinfoname, appointdate }: AppointmentRecord) =>
  (syoufk ?? sent.syoufk) === sent.syoufk &&
  perinfoname === sent.perinfoname &&
  isSameStart(appointdate, sent.appointdate)

export const sentVisit = bookOnce<DatedRequest, Booked>({
  name: 'sentVisitOnSite',
  // An answer without a result becomes an empty object, so idOf reads undefined instead of
  // throwing.
  send: async (wish) => (await api.videomeeting.add_meeting({ ...wish })).result ?? {},
  // Asks for the states that may hold this time, then compares unit, inmate and start.
  alike: async (wish) =>
    (await bookingsFor(wish.type, wish.appointdate)).filter((booking) => isSameVisit(wish, booking)),
  idOf: ({ id }) => id,
  isOver: isBookingOver,
  // The server takes the same time for the same person twice.
  mayBeAnother: () => true,
  personOf: ({ perinfoname }) => perinfoname,
})
