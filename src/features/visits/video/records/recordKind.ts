import type { Query, Route } from '@/core/pages'
import type { AppointmentRecord } from '@/core/server'
import type { Visitor } from '@/core/store'
import type { ListPage } from '@/core/use'

/** What is needed to open a page: `openPage(...place)`. */
export type Place = readonly [route: Route, query?: Query]

export interface BookingWish {
  syoufk: string
  percode: string
  note: string
  perinfoname: string
  /** YYYY-MM-DD HH:mm */
  appointdate: string
  creuser: string
  family: readonly Visitor[]
  followman: readonly Visitor[]
}

/** A booking that was accepted, with as much of its record as the server has told: that may be nothing. */
export type Booked = Partial<AppointmentRecord>

/** What can be done with a booking wherever its outcome is told, also away from its own pages. */
export interface MadeBookings {
  /** Whether a booking can wait for its deposit, and lapse without it. */
  hasDepositWindow: boolean
  cancelling: {
    done: string
    /** Follows the server's reason. */
    refused: string
  }
  list: Place
  detailOf(id: string): Place
  read(id: string): Promise<AppointmentRecord | undefined>
  cancel(id: string): Promise<unknown>
  canCancel(status: string, isExpired: unknown): boolean
}

/** Everything in which the bookings of one kind of video visit differ from those of another. */
export interface RecordKind extends MadeBookings {
  /** Under this name the phone keeps a booking that has not been answered. */
  name: string
  bars: { list: string; detail: string }
  /** What the person inside is called. */
  person: string
  empty: string
  /** How much of a booking's time the detail shows; all of it otherwise. */
  timeLength?: number
  /** The list is loaded whenever it is shown; otherwise only while a deposit may have been paid meanwhile. */
  isRenewed: boolean
  cancelling: MadeBookings['cancelling'] & {
    /** Without one a tap cancels at once. */
    question?: string
    /** The list stays on the tab in which the booking stood; otherwise it follows it to the cancelled ones. */
    keepsTab: boolean
    showsReason: boolean
  }
  /** What the detail's query calls the booking's id. */
  idName: string
  /** Fails with the reply that refuses; answers nothing when the reply leaves open whether it was accepted. */
  book(wish: BookingWish): Promise<Booked | undefined>
  /** How a booking that was not answered is recognised among the records that were not there before it. */
  isRecordOf(sent: BookingWish, booking: AppointmentRecord): boolean
  find(status: string, pageNo: number): Promise<ListPage<AppointmentRecord>>
}
