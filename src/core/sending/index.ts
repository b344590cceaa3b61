export { type Change, changeInTurn } from './changeInTurn'
export { joinLists, newAmong } from './newAmong'
export {
  cannotTell,
  type Sending,
  type SendingOutcome,
  type SendOnce,
  sendOnce,
} from './sendOnce'
export { isSince, type Sent, wishOf } from './sent'
