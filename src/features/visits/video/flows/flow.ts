import type { Route } from '@/core/pages'
import type { OpenedUnit } from '@/core/server'
import type { Inmate, Visitor } from '@/core/store'
import type { UnitSearch, UnitWish } from '@/features/family/units'
import type { Reminder } from '@/features/money/wallet'
import type { BookableDay } from '@/features/visits/booking'
import type { Booked, Place, RecordKind } from '../records/recordKind'

/** A person inside, with everybody who is registered for them. */
export interface InmateRow {
  code: string
  avatar?: string
  perinfo: Inmate
  familyinfo?: Visitor[] | null
  /** "on": the signed-in member takes the call. */
  video_meeting_limit?: string
}

/** Where, for whom and with whom a visit is booked. */
export interface Party {
  syoufk: string
  inmate: Inmate
  family: readonly Visitor[]
  followman: readonly Visitor[]
}

/** Everything in which one kind of video visit differs from another; the screens are the same. */
export interface VisitFlow {
  /** What the person inside is called. */
  person: string
  steps: readonly string[]
  pages: Readonly<Record<'unit' | 'inmate' | 'family' | 'time', Route>>

  /** Strict rules are those in force, and come with a wait, a tick and the family's debts; otherwise the first text. */
  rules: { bar: string; type: string; isStrict: boolean }

  /** `service` is what the page's opener has named. */
  findUnits(wish: UnitWish, service: string): Promise<OpenedUnit[]>
  unitList?: Pick<UnitSearch<OpenedUnit>, 'emptiesList' | 'failure'>
  /** False when the unit cannot be booked now; the family has been told why. */
  admits?(unit: OpenedUnit): Promise<boolean>

  findInmates(syoufk: string): Promise<InmateRow[]>
  /** What has to be paid before a further booking at this unit. */
  findDebt?(syoufk: string): Promise<Reminder | undefined>

  /** Otherwise the family stands in the server's order. */
  putsCallerFirst: boolean
  /** Whether a unit can demand that the signed-in member takes the call. */
  locksCaller: boolean
  mostFamily: number
  /** Said when nobody of the family is chosen. */
  noFamily: string

  findSlots(party: Party): Promise<BookableDay[]>
  /** Whether the places that are left are told, and whether the calendar's arrows also choose a day. */
  calendar: { countsPlaces: boolean; choosesByMonth: boolean }
  afterRefusal: { closesSheet: boolean; reloadsSlots: boolean }
  /** The heading above the family, and what is said of a refusal for which the server has no words. */
  confirmation: { family: string; refused: string }
  records: RecordKind
  /** The page that tells of a booking on which the unit has not decided yet. */
  resultOf(booking: Booked): Place
}
