export { readServerTime } from '../format/dates'
export { agreementText } from './agreement'
export { api } from './api'
export {
  askAccepted,
  askCalendar,
  askResult,
  askRows,
  askServer,
  orderCalendar,
  rowsOf,
  unrefusedByCode,
} from './ask'
export { bareRecord } from './bare'
export { strDec, strEnc } from './cipher'
export { knowsServerTime, serverMonth, serverNow, serverToday } from './clock'
export { endpointTable, olderTable } from './endpoints'
export {
  asVerdict,
  failingWith,
  isRefusal,
  isRefusedByCode,
  isVerdict,
  messageOf,
  onThisPage,
  saysYes,
  tellFailure,
  unclearWords,
} from './failure'
export { accepted, unrefused } from './member'
export { numbered } from './numbered'
export type * from './records'
export {
  ajax,
  getUrlEncrypt,
  http,
  http1,
  http2,
  http3,
  http4,
  http5,
  httpbd,
  httpHelper,
  httpJk,
  httpWQ,
  phttp,
} from './request'
export { longestDelay, longestRequest } from './send'
export { codeGuesses, phonePostCode, verificationCode } from './sms'
export { download } from './transport'
export type * from './types'
export { type Upload, upload } from './upload'
