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
export { openBookingNotice } from './waysOn'
