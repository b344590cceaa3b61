export { type DayToRemember, type NotePadEntry, reducedBy } from './event'
export { catchUp, changeName, inTurn } from './inStep'
export {
  askRecord,
  longestText,
  recordKinds,
  type SavedDay,
  withTextCodes,
  writeDay,
} from './kinds'
export type { EventId } from './phoneCalendar'
export { default as ReminderSheet } from './ReminderSheet.vue'
export { reminderText, usualReminders } from './reminders'
export { sendWithEvent } from './sendWithEvent'
export { useDayRecords } from './useDayRecords'
export { type HeldWords, useHeldWords } from './useHeldWords'
