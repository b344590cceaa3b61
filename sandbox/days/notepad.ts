/*
 * Keeps the notes of all families in one list and answers the calendar's requests about them. A
 * request reaches a single note through ownNote, which lets a caller see just its own. New and
 * edited notes both pass through written, which checks the times and picks the fields to store.
 * The days of a note are not stored: fallsOn works them out from its first day, its length and its
 * repeat rule for each date asked.
 */
import { speaksFully } from '../server/barely'
import { timeText } from '../server/clock'
import { type Data, needs, ok, okByCode, operations, refuse } from '../server/operations'
import { state } from '../server/state'
import type { Account } from '../world/people'
import { daysBetween, newId, reminderTexts, shifted, weekday } from './dates'

interface Note {
  id: string
  family: string
  title: string
  /** "2024-07-06 09:00" */
  startTime: string
  /**
   * In the same form as startTime. The zeros in front matter, since times are compared as text and
   * cut at fixed positions.
   */
  endTime: string
  site: string
  /** From "0", never, to "6", every year. */
  repetition: string
  reminder: string[]
  content: string
  allDay: string
  calendarId?: string
  iosCalendarId?: string
}

const notes = state<Note[]>('notes', () => [])

const notesOf = (family: Account) => notes.filter((one) => one.family === family.id)

/**
 * Throws instead of returning the refusal, so callers can use the note straight away. Another
 * family's note gets the same answer as one that does not exist.
 */
function ownNote(caller: Account, id: unknown) {
  const found = notesOf(caller).find((one) => one.id === String(id))
  if (!found) throw refuse('该日程不存在或已删除')
  return found
}

const firstDay = ({ startTime }: Note) => startTime.slice(0, 10)
const lastDay = ({ endTime }: Note) => endTime.slice(0, 10)

/** Whether it repeats on a date, from its first day on; in the order of the codes. */
const repeats: ((first: string, date: string) => boolean)[] = [
  (first, date) => date === first,
  (_, date) => !'日六'.includes(weekday(date).slice(1)),
  () => true,
  (first, date) => daysBetween(first, date) % 7 === 0,
  (first, date) => daysBetween(first, date) % 14 === 0,
  (first, date) => date.slice(8) === first.slice(8),
  (first, date) => date.slice(5) === first.slice(5),
]

/**
 * Walks back over the days the note lasts and asks whether it could have begun on one of them. For
 * a note from 8 to 10 May and the date 9 May it tries the 7th, then the 8th, which is the first
 * day. The check that a beginning lies after the first day is needed because the rules themselves
 * do not look: the daily one says yes to any date.
 */
function fallsOn(note: Note, date: string) {
  const first = firstDay(note)
  const isRepeated = repeats[Number(note.repetition)]!
  for (let past = daysBetween(first, lastDay(note)); past >= 0; past--) {
    const begun = shifted(date, -past)
    if (begun === first || (begun > first && isRepeated(first, begun))) return true
  }
  return false
}

/**
 * Sorted by time of day alone, as a repeated note may have begun long before the others. Lateness
 * is likewise judged on the date asked for, with the note's end time, and not on the date it was
 * first written for.
 */
export const notesOn = (family: Account, date: string) =>
  notesOf(family)
    .filter((note) => fallsOn(note, date))
    .sort((a, b) => a.startTime.slice(11).localeCompare(b.startTime.slice(11)))
    .map(({ id, title, endTime }) => ({
      id,
      title,
      isLate: `${date} ${endTime.slice(11)}` < timeText().slice(0, 16),
    }))

function written(data: Data, before?: Note) {
  const { title, startTime, endTime, site = '', repetition, reminder, content = '', allDay } = data
  // Comparing text is enough while both have the form "2026-05-08 09:00". Equal times pass.
  if (endTime < startTime) throw refuse('结束时间不能早于开始时间', { code: 601 })
  return {
    title,
    startTime,
    endTime,
    site,
    repetition,
    reminder,
    content,
    allDay,
    calendarId: data.calendarId ?? before?.calendarId,
    iosCalendarId: data.iosCalendarId ?? before?.iosCalendarId,
  }
}

export function addNote(family: Account, data: Data) {
  notes.push({ id: newId(), family: family.id, ...written(data) })
}

/**
 * The fields that adding and editing both require. Place and content may be missing and become
 * empty text in written.
 */
const sent = 'title startTime endTime repetition reminder allDay'

/** Whoever asks for a note knows its `id`. */
const shown = ({ family, id, ...own }: Note) => ({
  ...(speaksFully && { id }),
  ...own,
  reminder: reminderTexts(own.reminder),
})

export default operations({
  addNotePad: needs(sent, ({ data, caller }) => {
    // Only the dates count here, so a note from 00:00 to 23:59 of one day may repeat.
    const isOneDay = data.startTime.slice(0, 10) === data.endTime.slice(0, 10)
    // The service says so in a reply that looks like a success.
    if (!isOneDay && data.repetition !== '0') return ok(null, { message: '仅支持当天的事件重复' })
    addNote(caller, data)
    return ok()
  }),

  // A message would be shown to people.
  selectPad: needs('id', ({ data, caller }) => ok(shown(ownNote(caller, data.id)), { message: undefined })),

  saveAssisEdit: needs(`id ${sent}`, ({ data, caller }) => {
    const note = ownNote(caller, data.id)
    // Changed in place, so the note keeps its id and family, which written does not return. A
    // refusal for the times is thrown before anything is assigned. Calendar ids that are not sent
    // again stay as they were.
    Object.assign(note, written(data, note))
    return okByCode()
  }),

  noteDetail: needs('id', ({ data, caller }) => {
    const note = ownNote(caller, data.id)
    return ok({
      ...shown(note),
      startWeek: weekday(firstDay(note)),
      startHoursAndMinute: note.startTime.slice(11),
      endWeek: weekday(lastDay(note)),
      endHoursAndMinute: note.endTime.slice(11),
    })
  }),

  deleteNow: needs('id', ({ data, caller }) => {
    // ownNote throws for an unknown id before splice runs; an index of -1 would remove the last
    // note of the list.
    notes.splice(notes.indexOf(ownNote(caller, data.id)), 1)
    return okByCode()
  }),
})
