import { format } from '@/core/format'
import { endpointTable, orderCalendar, type Reply, serverNow, serverToday } from '@/core/server'
import { entriesOf } from '@/features/days/almanac'
import { type NotePadEntry, sendWithEvent, usualReminders } from '@/features/days/phoneEvents'

export const repetitions = [
  '不重复',
  '每个工作日（周一至周五）',
  '每天',
  '每周',
  '每两周',
  '每月',
  '每年',
].map((name, code) => ({ name, code: String(code) }))

export const dayOf = (time: string) => time.slice(0, 10)

/** An hour later, or with the day: a note that reaches into the next one cannot repeat. */
export function usualEnd(startTime: string) {
  const [day, hour, minute] = startTime.split(/[ :]/)
  return hour === '23' ? `${day} 23:59` : `${day} ${String(Number(hour) + 1).padStart(2, '0')}:${minute}`
}

/** It begins with the phone's next full hour, and never before the day that the calendar calls today. */
export function newNote(): NotePadEntry {
  const start = new Date(serverNow())
  start.setHours(start.getHours() + 1, 0)
  const next = format(start, 'yyyy-MM-dd hh:mm')
  const today = serverToday()
  const startTime = next < today ? today + next.slice(10) : next
  return {
    title: '',
    startTime,
    endTime: usualEnd(startTime),
    site: '',
    repetition: '0',
    reminder: usualReminders,
    content: '',
    allDay: '0',
  }
}

/** Whole days run from the first one's beginning to the last one's end. */
export const withWholeDays = <Note extends NotePadEntry>(note: Note): Note =>
  note.allDay === '0'
    ? note
    : { ...note, startTime: `${dayOf(note.startTime)} 00:00`, endTime: `${dayOf(note.endTime)} 23:59` }

export const sameDayOnly = '仅支持当天的事件重复'

const isAdded = ({ status }: Reply) => Number(status) === 1

export const newNotes = sendWithEvent<NotePadEntry>({
  kind: 'note',
  async send(note) {
    const reply = await orderCalendar(endpointTable.addNotePad, note, 'POST', isAdded)
    if (reply.message === sameDayOnly) throw { ...reply, status: 0 }
  },
  alike: async ({ startTime, title }) =>
    (await entriesOf(dayOf(startTime))).notes.filter((note) => note.title === title),
})
