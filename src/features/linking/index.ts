export { default as RelationStep } from './bind/RelationStep.vue'
export {
  type Acceptance,
  noUnitYet,
  openStatus,
  outcomeAt,
  type RefundNotice,
  type RelationOutcome,
  remarkIn,
  type StepOutcome,
  type UnitToLink,
} from './outcome'
export { default as AcceptedStep } from './result/AcceptedStep.vue'
export { default as NoDocumentsStep } from './result/NoDocumentsStep.vue'
export { default as StepButtons } from './StepButtons.vue'
export { openBookingNotice, relaunchHome, skipToHome } from './waysOn'
