import { serverNow } from '../server/clock'
import { type DateLike, dateFormat, readServerTime, serverDay, writeServerTime } from './dates'

const minute = 60 * 1000
const hour = 60 * minute
const day = 24 * hour

/** "今天 08:07", "昨天 08:07", "前天 08:07"; any other day in full. Days and hours are China's, as on every screen. */
export function gettime(time: DateLike) {
  if (!time) return ''
  const text = writeServerTime(typeof time === 'string' ? readServerTime(time) : Number(time)).slice(0, 16)
  const name = ['今天', '昨天', '前天'].find((_, daysAgo) =>
    text.startsWith(serverDay(serverNow() - daysAgo * day)),
  )
  return name ? `${name} ${text.slice(11)}` : text
}

/** A service may be so much ahead of the one whose time we have learnt. */
const leeway = 30 * 1000

/** How long ago a server's time is, for lists; nothing for a time to come. A number stays as it is. */
export function timeFormat(time: string | number | null | undefined) {
  if (!time || typeof time === 'number') return time ?? ''
  const ago = serverNow() - readServerTime(time)
  if (!(ago >= -leeway)) return ''
  if (ago < 4 * day) return recently(ago)
  const isThisYear = writeServerTime(serverNow()).startsWith(dateFormat('YYYY', time))
  return dateFormat(ago < 360 * day && isThisYear ? 'mm-dd' : 'YYYY-mm-dd', time)
}

/** The same for the mailbox, where 30 days count as recent; also takes seconds and milliseconds. */
export function timeFrom(time?: string | number | null, pattern = 'yyyy-mm-dd') {
  const moment = momentOf(time)
  const ago = serverNow() - moment
  if (ago < 30 * day) return recently(ago)
  return dateFormat(pattern.replace(/y/g, 'Y').replace(/h/g, 'H').replace(/s/g, 'S'), writeServerTime(moment))
}

function recently(ago: number) {
  if (ago < 5 * minute) return '刚刚'
  if (ago < hour) return `${Math.floor(ago / minute)}分钟前`
  if (ago < day) return `${Math.floor(ago / hour)}小时前`
  return `${Math.floor(ago / day)}天前`
}

function momentOf(time?: string | number | null) {
  if (!time) return serverNow()
  const text = String(time)
  if (text.includes('-')) return readServerTime(text)
  return Number.parseInt(text, 10) * (/^\d{10}$/.test(text) ? 1000 : 1)
}
