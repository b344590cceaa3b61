export { type CheckRollRecord, rollCallsOf } from './rollCalls'
