export { default as RelationStep } from './bind/RelationStep.vue'
export { linkIsTold } from './bind/sentBind'
export { openBookingNotice } from './bookingNotice'
export { default as LinkByCodeScreen } from './byCode/LinkByCodeScreen.vue'
export { default as StrangerDialog } from './byCode/StrangerDialog.vue'
export { useLinkByCode } from './byCode/useLinkByCode'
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
