import { readServerTime } from '@/core/format'
import { type AppointmentRecord, api } from '@/core/server'
import { type Booked, bookOnce } from '@/features/visits/video'
import { allBookings } from '../records/bookings'
import type { OnSiteRequest } from '../request'

export type DatedRequest = OnSiteRequest & { appointdate: string }

/** The server writes times in its own way, whatever it was sent. */
const isSameVisit = (sent: DatedRequest, { syoufk, perinfoname, appointdate = '' }: AppointmentRecord) =>
  syoufk === sent.syoufk &&
  perinfoname === sent.perinfoname &&
  readServerTime(appointdate) === readServerTime(sent.appointdate)

export const sentVisit = bookOnce<DatedRequest, Booked>({
  name: 'sentVisitOnSite',
  send: async (wish) => (await api.videomeeting.add_meeting({ ...wish })).result ?? {},
  alike: async (wish) => (await allBookings(wish.type)).filter((booking) => isSameVisit(wish, booking)),
  idOf: ({ id }) => id,
})
