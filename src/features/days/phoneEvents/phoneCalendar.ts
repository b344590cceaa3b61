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

/** These wait until people have read them: the record is saved all the same. Answers whether they go to the settings. */
async function tellClosed(purpose: '添加' | '删除') {
  const msg = `请打开日历权限${purpose}`
  const isGoing = Boolean(await announce({ msg, cancelLabel: '取消', successLabel: '去设置' }))
  if (isGoing) void showSettings()
  return isGoing
}

let opening = Promise.resolve(false)
/** After an event that was not written: whether people go and open the calendar for it. */
export const isBeingOpened = () => opening

/** The new event's id; nothing when none was written, and then people hear why. */
export async function writeIntoPhone(event: PhoneEvent) {
  try {
    const { id, obstacle } = await addToCalendar(event)
    opening = Promise.resolve(false)
    if (obstacle && obstacle !== 'failed') {
      if (device.platform === 'ios') opening = tellClosed('添加')
      else if (obstacle === 'refused') void inform('您拒绝了日历写入权限')
    }
    return id
  } catch (failure) {
    const { code = '', message = '' } = failure as { code?: string; message?: string }
    void inform(`申请权限错误：${code} ${message}`)
    return undefined
  }
}

export async function deleteFromPhone(id: string) {
  const { obstacle } = await deleteFromCalendar(id).catch(() => ({ obstacle: undefined }))
  if (obstacle && device.platform === 'ios') void tellClosed('删除')
}
