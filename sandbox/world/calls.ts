import { now, timeText } from '../server/clock'
import { needs, okByCode, operations } from '../server/operations'
import { panelAction } from '../server/panelAction'
import { state } from '../server/state'
import { unitsOf } from './links'
import type { Account } from './people'
import { type Unit, unit } from './units'
import { balance, charge } from './wallet'

/** A call that has ended. */
export interface CallRecord {
  id: string
  /** What the meeting server knows it by, if it has rung in the app. */
  recordId?: string
  account: string
  syoufk: string
  /** 1 video, 2 voice. */
  type: 1 | 2
  /** YYYY-MM-DD HH:mm:ss */
  startTm: string
  /** Seconds. */
  callLen: number
  /** Yuan. */
  fee: number
  /** The unit's, as it was then. */
  payMode: Unit['payMode']
  /** 0 while a post-paid call waits for its bill to be paid; the others are paid at their end. */
  payStatus: 0 | 1
}

const tariffs = {
  1: { yuanAMinute: 1, purse: 'video', title: '视讯电话费用' },
  2: { yuanAMinute: 0.3, purse: 'voice', title: '语音电话费用' },
} as const

/** What pays for a call at its end, even if that takes it below zero. */
const purseOf = ({ payMode, type }: Pick<CallRecord, 'payMode' | 'type'>) =>
  (({ prePayment: tariffs[type].purse, deposit: 'deposit', postPayment: undefined }) as const)[payMode]

/** Every call of every account, the newest first. */
export const calls = state<CallRecord[]>('calls', () => [])

export const callsOf = (account: Account) => calls.filter((one) => one.account === account.id)

/** Notes a call that ends now, and charges it: a video call in the unit's way, unless `own` says otherwise. */
export function recordCall(
  account: Account,
  syoufk: string,
  seconds: number,
  own: Partial<Pick<CallRecord, 'recordId' | 'type' | 'payMode'>> = {},
) {
  const { recordId, type = 1, payMode = unit(syoufk).payMode } = own
  const purse = purseOf({ payMode, type })
  const call: CallRecord = {
    id: `call-${calls.length + 1}`,
    recordId,
    account: account.id,
    syoufk,
    type,
    startTm: timeText(new Date(now().getTime() - seconds * 1000)),
    callLen: seconds,
    fee: Math.round((seconds / 60) * tariffs[type].yuanAMinute * 100) / 100,
    payMode,
    payStatus: purse || !seconds ? 1 : 0,
  }
  calls.unshift(call)
  if (purse) charge(account, purse, call.fee, tariffs[type].title, call.id)
  return call
}

/** A video call that ends now and has cost so many yuan. */
export const spendOnCall = (account: Account, syoufk: string, yuan: number) =>
  recordCall(account, syoufk, Math.round((yuan / tariffs[1].yuanAMinute) * 60))

/** What is left, by now, of the money that a call is paid from; below zero the family owes it. */
function leftAfter(account: Account, call: CallRecord) {
  const purse = purseOf(call)
  if (purse) return balance(account, purse)
  return call.payStatus === 1 ? 0 : -call.fee
}

/** The last call that the family still owes money for. */
export const owedCall = (account: Account) => callsOf(account).find((call) => leftAfter(account, call) < 0)

/** A call as the app's pages about its fee read it. */
function costInfo(account: Account, call: CallRecord | undefined) {
  if (!call) return okByCode(null)
  const { id, syoufk, type, startTm, callLen, fee, payMode, payStatus } = call
  const left = leftAfter(account, call)
  return okByCode({
    callRecordsId: id,
    alias: unit(syoufk).name,
    type,
    startTm,
    callLen,
    consumeAcount: fee,
    videoAmount: fee,
    balance: left,
    oweAmount: Math.max(0, -left),
    payMode,
    payStatus,
    pattern: 'platform',
  })
}

const rungAs = (account: Account, recordId: string) =>
  callsOf(account).find((call) => call.recordId === recordId)

export default operations({
  getCallRecord: needs('id pattern|recordId', ({ caller, data: { recordId, callRecordsId } }) => {
    if (recordId) return costInfo(caller, rungAs(caller, recordId))
    return costInfo(
      caller,
      callRecordsId ? callsOf(caller).find(({ id }) => id === callRecordsId) : owedCall(caller),
    )
  }),

  getWardenCallRecord: needs('recordId type pattern', ({ caller, data }) =>
    costInfo(caller, rungAs(caller, data.recordId)),
  ),
})

panelAction('通话欠费', ({ account }) => {
  if (!account) return '请先登录'
  const [linked] = unitsOf(account)
  if (!linked) return '请先用已关联单位的账号登录'
  if (owedCall(account)) return `${account.name}已有一笔通话费未付`
  const purse = purseOf({ payMode: linked.payMode, type: 1 })
  const talkFor = (yuan: number) => spendOnCall(account, linked.syoufk, yuan)
  // An earlier call has used up what there was.
  if (purse && balance(account, purse) > 0) talkFor(balance(account, purse))
  talkFor(3.5)
  return `${account.name}有一笔3.50元的通话费未付`
})
