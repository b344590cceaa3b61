export { type Change, changeInTurn } from './changeInTurn'
export { joinLists, newAmong } from './newAmong'
export {
  cannotTell,
  isSince,
  type Sending,
  type SendingOutcome,
  type SendOnce,
  type Sent,
  sendOnce,
} from './sendOnce'
