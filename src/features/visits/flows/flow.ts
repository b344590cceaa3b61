import type { Route } from '@/core/pages'
import type { AppointmentRecord, OpenedUnit } from '@/core/server'
import type { Inmate, Visitor } from '@/core/store'
import type { Reminder } from '../PayReminder.vue'
import type { Place, RecordKind } from '../records/kinds'
import type { SlotTable } from '../time/slotTable'

/** A person inside, with everybody who is registered for them. */
export interface InmateRow {
  code: string
  avatar?: string
  perinfo: Inmate
  familyinfo?: Visitor[]
  /** "on": the signed-in member takes the call. */
  video_meeting_limit?: string
}

/** By province or by a part of the name. */
export interface UnitWish {
  latitude: string | number
  longitude: string | number
  type: string
  mapId?: string
  filter?: string
}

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

/** Everything in which one kind of video visit differs from another; the screens are the same. */
export interface VisitFlow {
  /** What the person inside is called. */
  person: string
  steps: readonly string[]
  pages: Readonly<Record<'inmate' | 'family' | 'time', Route>>

  findUnits(wish: UnitWish): Promise<OpenedUnit[]>
  /** False when the unit cannot be booked now; the family has been told why. */
  admits(unit: OpenedUnit): Promise<boolean>

  findInmates(syoufk: string): Promise<InmateRow[]>
  /** What has to be paid before a further booking at this unit. */
  findDebt(syoufk: string): Promise<Reminder | undefined>

  mostFamily: number
  /** Said when nobody of the family is chosen. */
  noFamily: string

  findSlots(): Promise<SlotTable>
  book(wish: BookingWish): Promise<AppointmentRecord>
  records: RecordKind
  /** The page that tells what came of a booking. */
  resultOf(booking: AppointmentRecord): Place
}
