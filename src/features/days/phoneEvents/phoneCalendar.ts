import { addToCalendar, deleteFromCalendar, type PhoneEvent } from '@/platform/calendar'
import { device } from '@/platform/device'
import { showSettings } from '@/platform/permissions'
import { announce, inform } from '@/ui'

/** Where a record names its event; each kind of phone has a field of its own. */
export interface EventId {
  calendarId?: string | number | null
  iosCalendarId?: string | null
}

const field = () => (device.platform === 'ios' ? 'iosCalendarId' : 'calendarId')

export const eventIdOf = (record: EventId) => String(record[field()] ?? '') || undefined

export const namingEvent = (id: string | undefined): EventId => (id ? { [field()]: id } : {})

/** Answers whether people go to the settings. */
async function askToOpen(purpose: '添加' | '删除') {
  const msg = `请打开日历权限${purpose}`
  const isGoing = Boolean(await announce({ msg, cancelLabel: '取消', successLabel: '去设置' }))
  if (isGoing) void showSettings()
  return isGoing
}

let opening = Promise.resolve(false)
/** Whether people go and open the calendar for what could not be done there. */
export const isBeingOpened = () => opening

/** The phone will not ask for it again. People read that when they like: the record is saved, or gone, all the same. */
export function tellClosed(purpose: '添加' | '删除') {
  opening = device.platform === 'ios' ? askToOpen(purpose) : Promise.resolve(false)
}

/** The new event's id; nothing when none was written, and then people hear why. */
export async function writeIntoPhone(event: PhoneEvent) {
  opening = Promise.resolve(false)
  try {
    const { id, obstacle } = await addToCalendar(event)
    if (obstacle === 'closed') tellClosed('添加')
    if (obstacle === 'refused') void inform('您拒绝了日历写入权限')
    return id
  } catch (failure) {
    const { code = '', message = '' } = failure as { code?: string; message?: string }
    void inform(`申请权限错误：${code} ${message}`)
    return undefined
  }
}

/** Answers whether it is left for later. It is not while the phone would ask people for its calendar each time. */
export async function deleteFromPhone(id: string) {
  const { obstacle } = await deleteFromCalendar(id).catch(() => ({ obstacle: undefined }))
  return obstacle === 'closed'
}
