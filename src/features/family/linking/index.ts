export { default as RelationStep } from './bind/RelationStep.vue'
export { linkIsTold } from './bind/sentBind'
export { useLinkSending } from './bind/useLinkSending'
export { openBookingNotice } from './bookingNotice'
export {
  type Acceptance,
  noUnitYet,
  openStatus,
  outcomeAt,
  type RelationOutcome,
  remarkIn,
  type UnitToLink,
} from './outcome'
export { default as AcceptedStep } from './result/AcceptedStep.vue'
export { default as NoDocumentsStep } from './result/NoDocumentsStep.vue'
export { default as StepButtons } from './StepButtons.vue'
