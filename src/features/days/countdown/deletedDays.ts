import { keptForFamily } from '@/core/store'
import { type EventId, removeEvent } from '@/features/days/phoneEvents'

type DeletedDay = EventId & { id: string }

/** Days that people want to be gone, until they are: an answer may be lost, or the app closed before it comes. */
const kept = () => keptForFamily<DeletedDay[]>('deletedDays')

export const noteDeletion = ({ id, calendarId, iosCalendarId }: DeletedDay) =>
  kept().write([...(kept().read() ?? []), { id, calendarId, iosCalendarId }])

/** Removes their events from the phone. */
export async function clearDeleted(isGone: (id: string) => boolean) {
  const noted = kept().read() ?? []
  const left = noted.filter(({ id }) => !isGone(id))
  kept().write(left.length ? left : undefined)
  for (const day of noted) if (isGone(day.id)) await removeEvent(day)
}
