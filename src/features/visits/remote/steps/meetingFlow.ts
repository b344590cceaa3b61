import type { Ref } from 'vue'
import type { Route } from '@/core/pages'
import type { Inmate, Visitor } from '@/core/store'
import type { BookableDay, Choice, ConfirmedSection } from '@/features/visits/booking'

/** A relative as a unit's own server knows them. */
export interface Relative extends Visitor {
  cardno?: string
  appellationname?: string
  mobile?: string
  address?: string
}

export interface MetInmate extends Inmate {
  /** The unit's name, where there is no `syouname`. */
  syou?: string
  relation?: string
  avatar?: string
  familyinfos?: Relative[] | null
}

/** What the steps gather. */
export interface Meeting {
  /** Of the inmate's unit, which books it. */
  server: string
  /** Where the family goes to for a meeting by video. */
  place: { syoufk?: string; syouname?: string }
  inmate: MetInmate
  family: readonly Relative[]
}

export interface Submission {
  /** As the question opens: what has to be looked up before a sending is then there. */
  prepare?(choice: Choice): unknown
  submit(choice: Choice): unknown
  busy: Readonly<Ref<boolean>>
  /** Where the outcome can be looked up, nothing else is sent before it is known. */
  isUnclear?: Readonly<Ref<boolean>>
  findOut?(): unknown
}

/** Everything in which one kind of meeting differs from another; the screens are the same. */
export interface MeetingFlow {
  bar: string
  /** The last three are inmate, family and time. */
  steps: readonly string[]
  folder: `pages/meetingPackage/${'longMeeting' | 'faceMeeting' | 'nowmeeting'}`
  /** Begins with a push, which names the unit's server, and takes nobody without an identity number. */
  isStaged: boolean

  /** Where another unit is chosen, since one may know none of the family's inmates. */
  unitStep?: Route
  inmateHeading: string
  findInmates(server: string): Promise<MetInmate[]>

  familyHeading: string
  /** Pulling the list down asks for it anew. */
  renewsFamily?: true
  findFamily(meeting: Meeting): Promise<Relative[]>

  findDays(meeting: Meeting): Promise<BookableDay[]>
  timeWords: { date: string; slot: string; noDate: string; noSlot: string }
  toBeConfirmed(meeting: Meeting, time: string): ConfirmedSection[]
  useSubmission(meeting: Meeting, onNotMade: () => unknown): Submission
}

/** At most so many relatives come along. */
export const mostFamily = 3
