import { now } from '../server/clock'
import { state } from '../server/state'
import { recordCall } from './calls'
import { linkedInmates, rollCall, unitsOf } from './links'
import { type Account, accounts } from './people'

/** A call from the moment at which it rings. */
interface Ring {
  recordId: string
  account: string
  syoufk: string
  /** "" a relative, "hotline" a warden, "shejiao" a roll call. */
  type: string
  /** Milliseconds on the server's clock. */
  answeredAt?: number
  /** Where the phone was then, if it has told. */
  place?: string
  endedAt?: number
}

export const rings = state<Ring[]>('rings', () => [])

/**
 * A call as the phone hears of it; nothing without a unit that would call. A roll call comes from the office that takes
 * the daily one, if there is any, and all others from the unit that the family has opened last.
 */
export function ring(account: Account, type: string) {
  const office = type === 'shejiao' ? unitsOf(account, rollCall)[0] : undefined
  const from = office ?? unitsOf(account).pop()
  if (!from) return undefined
  const room = String(80_001 + rings.length)
  const recordId = `ring-${rings.length + 1}`
  rings.push({ recordId, account: account.id, syoufk: from.syoufk, type })
  return {
    type,
    meetingId: room,
    home: room,
    duration: '0',
    name: linkedInmates(account, from.syoufk)[0]?.name ?? from.name,
    familyType: '1',
    meetingType: '1',
    title: from.name,
    recordId,
    detailAddress: from.address,
  }
}

const going = (recordId: string) => rings.find((one) => one.recordId === recordId && !one.endedAt)

export function answerRing(recordId: string, place: string) {
  const call = going(recordId)
  if (call) Object.assign(call, { answeredAt: now().getTime(), place })
}

/** Charges the time since the answer. A warden's call is paid in advance at every unit, and a roll call is free. */
export function endRing(recordId: string) {
  const call = going(recordId)
  const account = accounts.find(({ id }) => id === call?.account)
  if (!call?.answeredAt || !account) return
  call.endedAt = now().getTime()
  if (call.type === 'shejiao') return
  const seconds = Math.round((call.endedAt - call.answeredAt) / 1000)
  recordCall(account, call.syoufk, seconds, {
    recordId,
    ...(call.type === 'hotline' && { payMode: 'prePayment' }),
  })
}
