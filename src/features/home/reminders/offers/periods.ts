import { daysBetween } from '@/core/format'

/** Earlier versions of the app have noted the day of the month alone: that is the last such day. */
function daysSince(shown: string | number, today: string) {
  if (typeof shown === 'string') return daysBetween(shown, today)
  const dayOfMonth = (daysAgo: number) => new Date(Date.parse(today) - daysAgo * 24 * 3600_000).getUTCDate()
  return Array.from({ length: 62 }, (_, daysAgo) => dayOfMonth(daysAgo)).indexOf(shown)
}

/** How many days must lie between two showings; for "disposable" and any other period no number is enough. */
const pauses = new Map([
  ['every', Number.NEGATIVE_INFINITY],
  ['everyday', 1],
  ['weekly', 7],
])

/** Whether a pop-up may be shown `today`, "2025-03-04". */
export const isDue = (period: string | undefined, shown: string | number | undefined, today: string) =>
  shown === undefined || daysSince(shown, today) >= (pauses.get(period ?? '') ?? Number.POSITIVE_INFINITY)
