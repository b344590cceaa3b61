export type DateLike = Date | number | string | null | undefined

/** "2024-03-05 08:07:09" and "2024/3/5" alike: browsers disagree on such texts, and older iPhones read none of them. */
function fieldsOf(text: string) {
  const parts =
    /^\s*(\d{4})[-/](\d{1,2})(?:[-/](\d{1,2}))?(?:[ T]+(\d{1,2}):(\d{1,2})(?::(\d{1,2}))?(?:\.\d+)?)?\s*$/.exec(
      text,
    )
  if (!parts) return undefined
  const [year, month, day, hour, minute, second] = parts.slice(1).map((part) => Number(part ?? 0))
  return [year!, month! - 1, day || 1, hour, minute, second] as const
}

/** For showing a text in another form: it is read as local time. For counting with it there is `readServerTime`. */
export function toDate(value: Date | number | string) {
  const fields = typeof value === 'string' && fieldsOf(value)
  return fields ? new Date(...fields) : new Date(value)
}

const chinaAhead = 8 * 60 * 60 * 1000

/** The milliseconds of a time as the services write it, which is always Chinese time, wherever the phone is. */
export function readServerTime(text: string) {
  const fields = fieldsOf(text)
  return fields ? Date.UTC(...fields) - chinaAhead : Date.parse(text)
}

/** A moment as the services would write it: "2024-03-05 08:07:09". */
export const writeServerTime = (moment: number) =>
  new Date(moment + chinaAhead).toJSON()?.slice(0, 19).replace('T', ' ') ?? ''

/** The day of a moment in China: "2024-03-05". */
export const serverDay = (moment: number) => writeServerTime(moment).slice(0, 10)

/** Calendar days from one date to another, both as "2024-03-05". */
export const daysBetween = (from: string, to: string) => (Date.parse(to) - Date.parse(from)) / (24 * 3600_000)

/** In `pattern` the first run of `Y`, `m`, `d`, `H`, `M` and `S` each: "YYYY-mm-dd HH:MM:SS". */
export function dateFormat(pattern: string, value: DateLike) {
  const date = value ? toDate(value) : undefined
  if (!date || Number.isNaN(date.getTime())) return ''
  return [
    [/Y+/, date.getFullYear()] as const,
    [/m+/, date.getMonth() + 1] as const,
    [/d+/, date.getDate()] as const,
    [/H+/, date.getHours()] as const,
    [/M+/, date.getMinutes()] as const,
    [/S+/, date.getSeconds()] as const,
  ].reduce(
    (text, [run, part]) => text.replace(run, ({ length }) => String(part).padStart(length, '0')),
    pattern,
  )
}

/** In `pattern` the first run of `y`, `M`, `d`, `h`, `m`, `s` and `q` (quarter) each, and `S` for milliseconds. */
export function format(date: Date, pattern: string) {
  return [
    [/M+/, date.getMonth() + 1] as const,
    [/d+/, date.getDate()] as const,
    [/h+/, date.getHours()] as const,
    [/m+/, date.getMinutes()] as const,
    [/s+/, date.getSeconds()] as const,
    [/q+/, Math.floor(date.getMonth() / 3) + 1] as const,
    [/S/, date.getMilliseconds()] as const,
  ].reduce(
    (text, [run, part]) => text.replace(run, ({ length }) => String(part).padStart(Math.min(length, 2), '0')),
    pattern.replace(/y+/, ({ length }) => String(date.getFullYear()).slice(-Math.min(length, 4))),
  )
}

export const formatDate = (date: DateLike) => dateFormat('YYYY年mm月dd日', date)

/** "2024-07-06" from "2024年07月06日" and "2024年7月6日" alike. */
export const readDate = (text: string) =>
  text
    .replace(/[年月]/g, '-')
    .replace('日', '')
    .replace(/-(?=\d\b)/g, '-0')

const months = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sept', 'Oct', 'Nov', 'Dec']

/** From the month in two digits: "09" gives "Sept". */
export const formatMouth = (month: string) => (/^\d\d$/.test(month) ? months[Number(month) - 1] : undefined)
