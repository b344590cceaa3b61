export { askToCancel } from './askToCancel'
export { default as BookingHead } from './BookingHead.vue'
export { bookOnce } from './bookOnce'
export type { ConfirmedSection } from './ConfirmSheet.vue'
export { bookingHome } from './home/bookingHome'
export { default as LastStepScreen } from './LastStepScreen.vue'
export { personSections } from './personSections'
export { default as RealNameFirst } from './RealNameFirst.vue'
export { default as StepScreen } from './StepScreen.vue'
export { default as SubmittedScreen } from './SubmittedScreen.vue'
export { submittedPage } from './submittedPage'
export { default as TimeScreen } from './TimeScreen.vue'
export { tellExtra } from './tellExtra'
export {
  type BookableDay,
  type Choice,
  chooseDate,
  dayAt,
  isSameStart,
  keepChoice,
  mayHold,
  type OfferedDays,
  readOfferedDays,
  readTable,
  type Slot,
  startOf,
} from './time/bookableDays'
export { findVisitDays } from './time/findVisitDays'
export { renewTimes } from './time/renewTimes'
export { default as SlotChips } from './time/SlotChips.vue'
export { default as TimeCard } from './time/TimeCard.vue'
export { useSlotChoice } from './time/useSlotChoice'
export { useVisitTime } from './time/useVisitTime'
export { default as VisitTimes } from './time/VisitTimes.vue'
export { withSlot } from './time/withSlot'
