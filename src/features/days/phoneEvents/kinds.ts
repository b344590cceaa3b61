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
import type { PhoneEvent } from '@/platform/calendar'
import { type DayToRemember, dayEvent, type NotePadEntry, noteEvent, reducedBy } from './event'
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
  /** What people fill in: the names of its fields, side by side where they only say something together. */
  parts: readonly (readonly (keyof Entry & string)[])[]
  /** What is typed; the last one has room for more. */
  texts: readonly (keyof Entry & string)[]
  /** When it is. */
  time: keyof Entry & string
}

/** How many characters the service takes in the last of the `texts`. */
export const longestText = 1000

/** What a field says, in the same words however it came here: of reductions the server is sent the days alone. */
const told = (value: unknown, name: string) =>
  name === 'commutation'
    ? (value as DayToRemember['commutation'] | undefined)?.map(({ reduceDay }) => Number(reduceDay))
    : value

/** What some fields of a record say, or all that people fill in. */
export const contentOf = (
  kind: KindName,
  record: object,
  names: readonly string[] = (recordKinds[kind] as RecordKind).parts.flat(),
) => names.map((name) => told(record[name as keyof typeof record], name))

export const sayTheSame = (kind: KindName, one: object, other: object, names?: readonly string[]) =>
  JSON.stringify(contentOf(kind, one, names)) === JSON.stringify(contentOf(kind, other, names))

/** Numbers of a row as texts: those of these names, or all. */
function inTexts<Row extends object>(row: Row, names = Object.keys(row)) {
  const texts = Object.entries(row).map(([name, value]) => [
    name,
    typeof value === 'number' && names.includes(name) ? String(value) : value,
  ])
  return Object.fromEntries(texts) as Row
}

const codes = ['allDay', 'repetition', 'isSolar', 'alarmClock', 'stick', 'type']

/** For a day or a note as it arrives: its codes are texts, which the service may write as numbers. */
export const withTextCodes = <Row extends object>(row: Row) => inTexts(row, codes)

/** For a record that is gone the service may answer nothing, and for any other it need not repeat the `id`. */
export async function askRecord<Found>(endpoint: Endpoint, id?: string) {
  const found = await askCalendar<Found>(endpoint, { id })
  if (!found) throw { status: 0 } satisfies Failure
  return { ...withTextCodes(found), id }
}

/** "2024-07-06 09:00", as it was sent. */
const withoutSeconds = (time: string) => time.slice(0, 16)

const note: RecordKind<NotePadEntry> = {
  eventOf: noteEvent,
  async find(id) {
    const found = await askRecord<Saved<NotePadEntry>>(endpointTable.selectPad, id)
    const { startTime, endTime, site, content, reminder } = found
    return {
      ...found,
      startTime: withoutSeconds(startTime),
      endTime: withoutSeconds(endTime),
      site: site ?? '',
      content: content ?? '',
      reminder: reminderCodes(reminder),
    }
  },
  save: (record) => orderCalendar(endpointTable.saveAssisEdit, record),
  remove: (id) => orderCalendar(endpointTable.deleteNow, { id }, 'DELETE'),
  parts: [['title'], ['content'], ['site'], ['startTime', 'endTime', 'allDay'], ['repetition'], ['reminder']],
  texts: ['title', 'site', 'content'],
  time: 'startTime',
}

export type SavedDay = Saved<DayToRemember>

type FoundDay = SavedDay & {
  /** "2024年10月16日", the date that was chosen; `targetTime` is the coming one. */
  time: string
}

/** Adds or changes a day, of whose reductions only the numbers of days are sent. The service reads no other numbers. */
export function writeDay(endpoint: Endpoint, { commutation, ...day }: Partial<DayToRemember>) {
  const reductions = commutation && {
    commutation: commutation.map(({ reduceDay }) => reduceDay),
    commutationProcess: String(reducedBy({ commutation })),
  }
  const sent = { ...inTexts(day), ...reductions }
  const isSaved = ({ status, message }: Reply) => status === 200 && !message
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
  parts: [
    ['title'],
    ['targetTime', 'isSolar'],
    ['repetition'],
    ['stick'],
    ['alarmClock'],
    ['reminderDate'],
    ['coverUrl'],
    ['massage'],
    ['commutation'],
  ],
  texts: ['title', 'massage'],
  time: 'targetTime',
} satisfies RecordKind<SavedDay>

export const recordKinds = { day, note }
export type KindName = keyof typeof recordKinds

/** Answers nothing when the record is gone. A service that is in trouble refuses also what is always there. */
export async function findIfAny(kind: KindName, id: string) {
  const { find } = recordKinds[kind]
  try {
    return await find(id)
  } catch (failure) {
    if (!isRefusal(failure)) throw failure
    await askCalendar(endpointTable.getAllCountDownDay)
    // The trouble may have been over by then.
    return await find(id).catch((again) => (isRefusal(again) ? undefined : Promise.reject(again)))
  }
}
