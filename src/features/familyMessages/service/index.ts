export {
  chooseDefaultUnit,
  type DefaultUnit,
  defaultUnit,
  knownUnit,
  refreshDefaultUnit,
  renewTerms,
  unitWithTerms,
} from './defaultUnit'
export { isWritingPage, openMessageHome, tabPath } from './home'
export { type MessageKind, type MessageKindName, messageKindOf, messageKinds } from './kinds'
export {
  type FamilyMessage,
  isBeingPaid,
  isFeeDue,
  isPaid,
  isPayable,
  isReceived,
  isUnpaid,
  messageFrom,
  messageStateOf,
  payModes,
  payWay,
} from './message'
export { unpaidPage } from './messagePage'
export { openMessage, openMessageOrder, openPayment, rewriteMessage, shownKind, titleOf } from './opening'
export {
  dropUnnamed,
  findSent,
  forgetDraft,
  goesAtOnce,
  type HeldMessage,
  halfWritten,
  heldMessage,
  keptReplies,
  type MessageWish,
  messageSending,
  nameOfWish,
  readMessage,
  readUnpaid,
  sendMessage,
} from './sending'
export { listHeldPlans, listMessageUnits, type MessageUnit, type UnitTerms } from './terms'
export { useMessageList } from './useMessageList'
export { useTimeToPay } from './useTimeToPay'
