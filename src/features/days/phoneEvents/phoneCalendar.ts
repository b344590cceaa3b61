import { keptForFamily } from '@/core/store'
import { addSchedule, deleteSchedule } from '@/platform/calendar'
import { device } from '@/platform/device'
import { showSettings } from '@/platform/permissions'
import { announce, inform } from '@/ui'
import { type PhoneEvent, scheduleOf } from './event'

/** Where a record names its event; each kind of phone has a field of its own. */
export interface EventId {
  calendarId?: string | number | null
  iosCalendarId?: string | null
}

const field = () => (device.platform === 'ios' ? 'iosCalendarId' : 'calendarId')

/** The event of this phone. */
export const eventIdOf = (record: EventId) => String(record[field()] ?? '') || undefined

export const namingEvent = (id: string | undefined): EventId => (id ? { [field()]: id } : {})

/** These wait until people have read them: the record is saved all the same, and its reminder will not ring. */
async function tellClosed(purpose: '添加' | '删除') {
  const msg = `请打开日历权限${purpose}`
  if (await announce({ msg, cancelLabel: '取消', successLabel: '去设置' })) await showSettings()
}

/** By their ids, when events have to be written anew: those that cannot repeat, and those whose record was lost. */
const keptDues = () => keptForFamily<Record<string, number | undefined>>('dueEvents')
const noteDue = (id: string, time?: number) => keptDues().write({ ...keptDues().read(), [id]: time })

export const isDue = (record: EventId) =>
  (keptDues().read()?.[eventIdOf(record) ?? ''] ?? Infinity) < Date.now()

/** What the record is to be saved with; nothing when no event was written, and then people hear why. */
export async function writeEvent(event: PhoneEvent): Promise<EventId> {
  try {
    const { id, obstacle } = await addSchedule(scheduleOf(event))
    if (obstacle && obstacle !== 'failed') {
      if (device.platform === 'ios') void tellClosed('添加')
      else if (obstacle === 'refused') void inform('您拒绝了日历写入权限')
    }
    if (id && event.isMoving) noteDue(id, event.end.getTime())
    return namingEvent(id)
  } catch (failure) {
    const { code = '', message = '' } = failure as { code?: string; message?: string }
    void inform(`申请权限错误：${code} ${message}`)
    return {}
  }
}

/** By an event that is gone the one in its place: a page may still show the record as it was before. */
const successors = new Map<string, string>()

async function deleteEvent(id: string | undefined) {
  if (!id) return
  const { obstacle } = await deleteSchedule(id).catch(() => ({ obstacle: undefined }))
  if (obstacle && device.platform === 'ios') void tellClosed('删除')
  if (keptDues().read()?.[id] !== undefined) noteDue(id)
}

function currentId(record: EventId) {
  let id = eventIdOf(record)
  while (id && successors.has(id)) id = successors.get(id)
  return id
}

/** Once the record is gone. */
export const removeEvent = (record: EventId) => deleteEvent(currentId(record))

/** Once the record names the new one. */
export async function replaceEvent(former: EventId = {}, written: EventId) {
  const [before, after] = [currentId(former), eventIdOf(written)]
  if (!before || !after || before === after) return
  successors.set(before, after)
  await deleteEvent(before)
}

/** Takes away the event of a record that was lost. Should that turn up after all, a new one is due. */
export async function suspendEvent(record: EventId) {
  const id = eventIdOf(record)
  await deleteEvent(id)
  if (id) noteDue(id, 0)
}
