import { readDate } from '@/core/format'
import {
  askCalendar,
  type Endpoint,
  endpointTable,
  type Failure,
  isRefusal,
  orderCalendar,
  type Reply,
  rowsOf,
} from '@/core/server'
import { type DayToRemember, dayEvent, type NotePadEntry, noteEvent, type PhoneEvent } from './event'
import type { EventId } from './phoneCalendar'
import { reminderCodes } from './reminders'

type Saved<Entry> = Entry & EventId & { id: string }

// biome-ignore lint/suspicious/noExplicitAny: either kind serves who only hands its records on
export interface RecordKind<Entry = any> {
  eventOf(record: Entry): PhoneEvent
  /** As it can be saved again. */
  find(id: string): Promise<Saved<Entry>>
  save(record: Saved<Entry>): Promise<unknown>
  remove(id: string): Promise<unknown>
  /** What tells whether a change has arrived. */
  contentOf(record: Entry): unknown[]
}

/** For a record that is gone the service may answer nothing. */
export async function askRecord<Found>(endpoint: Endpoint, id?: string) {
  const found = await askCalendar<Found>(endpoint, { id })
  if (!found) throw { status: 0 } satisfies Failure
  return found
}

const note: RecordKind<NotePadEntry> = {
  eventOf: noteEvent,
  async find(id) {
    const found = await askRecord<Saved<NotePadEntry>>(endpointTable.selectPad, id)
    return { ...found, reminder: reminderCodes(found.reminder) }
  },
  save: (record) => orderCalendar(endpointTable.saveAssisEdit, record),
  remove: (id) => orderCalendar(endpointTable.deleteNow, { id }, 'DELETE'),
  contentOf: (note) => [
    note.title,
    note.content,
    note.site,
    note.startTime,
    note.endTime,
    note.allDay,
    note.repetition,
    note.reminder,
  ],
}

export type SavedDay = Saved<DayToRemember>

type FoundDay = SavedDay & {
  /** "2024年10月16日", the date that was chosen; `targetTime` is the coming one. */
  time: string
}

const inText = (value: unknown) => (typeof value === 'number' ? String(value) : value)

/** Adds or changes a day, of whose reductions only the numbers of days are sent. The service reads no other numbers. */
export function writeDay(endpoint: Endpoint, { commutation, ...day }: Partial<DayToRemember>) {
  const texts = Object.entries(day).map(([name, value]) => [name, inText(value)])
  const sent = { ...Object.fromEntries(texts), commutation: commutation?.map(({ reduceDay }) => reduceDay) }
  const isSaved = ({ code, status, message }: Reply) => code === 200 || (status === 200 && !message)
  return orderCalendar(endpoint, sent, 'POST', isSaved)
}

const day = {
  eventOf: dayEvent,
  async find(id: string): Promise<SavedDay> {
    const { time, ...found } = await askRecord<FoundDay>(endpointTable.selectEdit, id)
    return {
      ...found,
      targetTime: readDate(time),
      reminderDate: reminderCodes(found.reminderDate),
      commutation: rowsOf(found.commutation),
      massage: found.massage ?? '',
    }
  },
  save: (record: SavedDay) => writeDay(endpointTable.saveEdit, record),
  remove: (id: string) => orderCalendar(endpointTable.deleteCdDay, { id }, 'DELETE'),
  contentOf: (day: SavedDay) => [
    day.title,
    day.targetTime,
    day.isSolar,
    day.repetition,
    day.stick,
    day.alarmClock,
    day.reminderDate,
    day.coverUrl,
    day.massage,
    day.commutation?.map(({ reduceDay }) => Number(reduceDay)),
  ],
} satisfies RecordKind<SavedDay>

export const recordKinds = { day, note }
export type KindName = keyof typeof recordKinds

/** Answers nothing when the record is gone. A service that is in trouble refuses also what is always there. */
export async function findIfAny(kind: KindName, id: string) {
  try {
    return await recordKinds[kind].find(id)
  } catch (failure) {
    if (!isRefusal(failure)) throw failure
    await askCalendar(endpointTable.getAllCountDownDay)
    return undefined
  }
}
