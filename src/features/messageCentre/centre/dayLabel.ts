import { dateFormat, daysBetween } from '@/core/format'

/** "今天", "昨天", "前天", "03-04" before that, and a day to come in full. `today` is "2025-03-07". */
export function dayLabel(time: string | undefined, today: string) {
  const date = dateFormat('YYYY-mm-dd', time)
  if (!date || date > today) return date
  return ['今天', '昨天', '前天'][daysBetween(date, today)] ?? date.slice(5)
}
