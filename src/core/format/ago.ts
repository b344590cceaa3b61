import { type DateLike, dateFormat, toDate } from './dates'

const minute = 60 * 1000
const hour = 60 * minute
const day = 24 * hour

/** "今天 08:07", "昨天 08:07", "前天 08:07"; any other day in full. */
export function gettime(time: DateLike) {
  if (!time) return ''
  const midnight = (date: Date) => new Date(date).setHours(0, 0, 0, 0)
  const daysAgo = Math.round((midnight(new Date()) - midnight(toDate(time))) / day)
  const name = ['今天', '昨天', '前天'][daysAgo]
  return name ? `${name} ${dateFormat('HH:MM', time)}` : dateFormat('YYYY-mm-dd HH:MM', time)
}

/** How long ago a server's time is, for lists; nothing for a time to come. A number stays as it is. */
export function timeFormat(time: string | number | null | undefined) {
  if (!time || typeof time === 'number') return time ?? ''
  const ago = Date.now() - toDate(time).getTime()
  if (!(ago >= 0)) return ''
  if (ago < 4 * day) return recently(ago)
  const isThisYear = toDate(time).getFullYear() === new Date().getFullYear()
  return dateFormat(ago < 360 * day && isThisYear ? 'mm-dd' : 'YYYY-mm-dd', time)
}

/** The same for the mailbox, where 30 days count as recent; also takes seconds and milliseconds. */
export function timeFrom(time?: string | number | null, pattern = 'yyyy-mm-dd') {
  const date = timeOf(time)
  const ago = Date.now() - date.getTime()
  if (ago < 30 * day) return recently(ago)
  return dateFormat(pattern.replace(/y/g, 'Y').replace(/h/g, 'H').replace(/s/g, 'S'), date)
}

function recently(ago: number) {
  if (ago < 5 * minute) return '刚刚'
  if (ago < hour) return `${Math.floor(ago / minute)}分钟前`
  if (ago < day) return `${Math.floor(ago / hour)}小时前`
  return `${Math.floor(ago / day)}天前`
}

function timeOf(time?: string | number | null) {
  if (!time) return new Date()
  const text = String(time)
  if (text.includes('-')) return toDate(text)
  return new Date(Number.parseInt(text, 10) * (/^\d{10}$/.test(text) ? 1000 : 1))
}
