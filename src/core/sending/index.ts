export { type Change, changeInTurn } from './changeInTurn'
export { joinLists, newAmong } from './newAmong'
export { inTime, lookAhead } from './search'
export {
  cannotTell,
  type Sending,
  type SendingOutcome,
  type SendOnce,
  sendOnce,
} from './sendOnce'
export { forgetting, isSince, isSoonAfter, type Sent, wishOf, withEarlier } from './sent'
