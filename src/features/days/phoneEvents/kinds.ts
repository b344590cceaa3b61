import { readDate } from '@/core/format'
import { askCalendar, endpointTable, isRefusal } from '@/core/server'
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

const note: RecordKind<NotePadEntry> = {
  eventOf: noteEvent,
  async find(id) {
    const found = await askCalendar<Saved<NotePadEntry>>(endpointTable.selectPad, { id })
    return { ...found, reminder: reminderCodes(found.reminder) }
  },
  save: (record) => askCalendar(endpointTable.saveAssisEdit, record, 'POST'),
  remove: (id) => askCalendar(endpointTable.deleteNow, { id }, 'DELETE'),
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

const day = {
  eventOf: dayEvent,
  async find(id: string): Promise<SavedDay> {
    const { time, ...found } = await askCalendar<FoundDay>(endpointTable.selectEdit, { id })
    return {
      ...found,
      targetTime: readDate(time),
      reminderDate: reminderCodes(found.reminderDate),
      commutation: found.commutation ?? [],
    }
  },
  /** Of the reductions their numbers of days alone. */
  save(record: SavedDay) {
    const commutation = record.commutation.map(({ reduceDay }) => reduceDay)
    return askCalendar(endpointTable.saveEdit, { ...record, commutation }, 'POST')
  },
  remove: (id: string) => askCalendar(endpointTable.deleteCdDay, { id }, 'DELETE'),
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
