import { serverDay } from '@/core/format'
import { readServerTime } from '@/core/server'

/** When the office takes roll calls: hours and minutes of its own day. */
export interface CheckRollRule {
  rollCallStarttime: string
  rollCallEndtime: string
  /** 1: what was missed can be made up for. */
  isRemedy?: number
  remedyStarttime?: string
  remedyEndtime?: string
}

export interface TodaysRecord {
  /** 1 once it is recorded. */
  isRecord?: number
  /** 0 normal, 1 not, 2 handed in. */
  isUnusual: number
}

/** What the button offers. */
export type Offer = 'start' | 'makeUp' | 'late'

/** The moments of `rule` on the day of `now`, by the office's clock, whatever the phone's zone is. */
function momentsOf(rule: CheckRollRule, now: number) {
  const at = (time = '') => readServerTime(`${serverDay(now)} ${time}`)
  const isRemedy = rule.isRemedy === 1
  return {
    start: at(rule.rollCallStarttime),
    end: at(rule.rollCallEndtime),
    remedy: isRemedy ? { start: at(rule.remedyStarttime), end: at(rule.remedyEndtime) } : undefined,
  }
}

/** What cannot begin yet is offered as a start, too: `tapOutcome` tells people to wait. */
export function offerAt(now: number, rule: CheckRollRule): Offer {
  const { end, remedy } = momentsOf(rule, now)
  if (now < end) return 'start'
  if (!remedy || now >= remedy.end) return 'late'
  return now < remedy.start ? 'start' : 'makeUp'
}

type TapOutcome = 'begin' | 'askReason' | 'tooEarly' | 'done'

/** What a tap on the button does. */
export function tapOutcome(
  now: number,
  offer: Offer,
  rule: CheckRollRule,
  record: TodaysRecord | null | undefined,
): TapOutcome {
  if (offer === 'makeUp') return 'askReason'
  if (offer === 'late') return 'begin'
  const { start, end } = momentsOf(rule, now)
  if (now < start || now >= end) return 'tooEarly'
  return record?.isUnusual === 0 ? 'done' : 'begin'
}

/** An abnormal one can be taken again. */
export const isTaken = (record: TodaysRecord | null | undefined) =>
  record?.isRecord === 1 && record.isUnusual !== 1
