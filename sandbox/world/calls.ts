import { now, timeText } from '../server/clock'
import { needs, ok, operations } from '../server/operations'
import { panelAction } from '../server/panelAction'
import { state } from '../server/state'
import { unitsOf } from './links'
import type { Account } from './people'
import { type Unit, unit } from './units'
import { balance, move } from './wallet'

/** A video call that has ended. */
export interface CallRecord {
  id: string
  account: string
  syoufk: string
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

const yuanAMinute = 1

/** What pays for a call at its end, even if that takes it below zero. */
const purses = { prePayment: 'video', deposit: 'deposit', postPayment: undefined } as const

/** Every call of every account, the newest first. */
export const calls = state<CallRecord[]>('calls', () => [])

export const callsOf = (account: Account) => calls.filter((one) => one.account === account.id)

/** Notes a call that ends now, and charges it in the unit's way. */
export function recordCall(account: Account, syoufk: string, seconds: number) {
  const { payMode } = unit(syoufk)
  const purse = purses[payMode]
  const call: CallRecord = {
    id: `call-${calls.length + 1}`,
    account: account.id,
    syoufk,
    startTm: timeText(new Date(now().getTime() - seconds * 1000)),
    callLen: seconds,
    fee: Math.round((seconds / 60) * yuanAMinute * 100) / 100,
    payMode,
    payStatus: purse ? 1 : 0,
  }
  calls.unshift(call)
  if (purse) move(account, purse, -call.fee, '视讯电话费用', call.id)
  return call
}

/** What is left, by now, of the money that a call is paid from; below zero the family owes it. */
function leftAfter(account: Account, { payMode, payStatus, fee }: CallRecord) {
  const purse = purses[payMode]
  if (purse) return balance(account, purse)
  return payStatus === 1 ? 0 : -fee
}

/** The last call that the family still owes money for. */
export const owedCall = (account: Account) => callsOf(account).find((call) => leftAfter(account, call) < 0)

/** A call as the app's pages about its fee read it. */
function charge(account: Account, call: CallRecord) {
  const { id, syoufk, startTm, callLen, fee, payMode, payStatus } = call
  return {
    callRecordsId: id,
    alias: unit(syoufk).name,
    startTm,
    callLen,
    consumeAcount: fee,
    videoAmount: fee,
    balance: leftAfter(account, call),
    payMode,
    payStatus,
    pattern: 'platform',
  }
}

export default operations({
  getCallRecord: needs('id|recordId pattern|meetingId', ({ caller }) => {
    const call = owedCall(caller)
    return ok(call ? charge(caller, call) : null)
  }),
})

panelAction('通话欠费', ({ account }) => {
  if (!account) return '请先登录'
  const [linked] = unitsOf(account)
  if (!linked) return '请先用已关联单位的账号登录'
  if (owedCall(account)) return `${account.name}已有一笔通话费未付`
  const purse = purses[linked.payMode]
  const talkFor = (yuan: number) => recordCall(account, linked.syoufk, (yuan / yuanAMinute) * 60)
  // An earlier call has used up what there was.
  if (purse && balance(account, purse) > 0) talkFor(balance(account, purse))
  talkFor(3.5)
  return `${account.name}有一笔3.50元的通话费未付`
})
