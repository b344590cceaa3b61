/*
 * Looks up the caller's own roll calls by day, by a span of days or by id, and passes them through
 * shown, which leaves out the account and what the app sent.
 */
import { needs, ok, okByCode, operations } from '../server/operations'
import type { Account } from '../world/people'
import { rollCallsOf, shown } from './book'

/**
 * Both ends count. Days written as YYYY-MM-DD compare correctly as text.
 */
const between = (account: Account, from: string, to: string) =>
  rollCallsOf(account)
    .filter(({ checkrollDay }) => from <= checkrollDay && checkrollDay <= to)
    .map(shown)

export default operations({
  checkroll_record_detail: needs('cretime', ({ data, caller }) =>
    okByCode(between(caller, data.cretime, data.cretime)),
  ),
  checkroll_record_list: needs('startTime stopTime', ({ data, caller }) =>
    okByCode(between(caller, data.startTime, data.stopTime)),
  ),

  getHandRecord: needs('recordId', ({ data, caller }) => {
    // Finds those over the phone too, whose id is the recordId of the ring.
    const rollCall = rollCallsOf(caller).find(({ id }) => id === data.recordId)
    if (!rollCall) return ok(null, { message: '未查询到点名记录' })
    return ok(shown(rollCall), { message: rollCall.isUnusual ? '点名异常' : '点名成功' })
  }),
})
