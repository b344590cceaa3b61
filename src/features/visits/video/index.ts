export type { InmateRow, Party, VisitFlow } from './flows/flow'
export type { Menu } from './menu/menu'
export { default as BookingHead } from './records/BookingHead.vue'
export { cancelBooking } from './records/cancelBooking'
export type { Booked, BookingWish, MadeBookings, RecordKind } from './records/recordKind'
export { default as SubmittedScreen } from './records/SubmittedScreen.vue'
export { default as StepScreen } from './StepScreen.vue'
export { visitPages } from './screens'
export {
  type BookableDay,
  type Choice,
  chooseDate,
  dayAt,
  isSameStart,
  keepChoice,
  type OfferedDays,
  readOfferedDays,
  readTable,
  type Slot,
  startOf,
} from './time/bookableDays'
export { bookingNews } from './time/bookingNews'
export { bookOnce } from './time/bookOnce'
export { type ConfirmedSection, default as ConfirmSheet } from './time/ConfirmSheet.vue'
export { personSections } from './time/confirmation'
export { default as SlotChips } from './time/SlotChips.vue'
export { default as TimeCard } from './time/TimeCard.vue'
export { default as TimeScreen } from './time/TimeScreen.vue'
export { tellExtra } from './time/tellExtra'
export { useSlotChoice } from './time/useSlotChoice'
export { useVisitTime } from './time/useVisitTime'
export { default as VisitTimes } from './time/VisitTimes.vue'
