import { subtractMoney } from '@/core/format'
import { askResult, endpointTable, numbered } from '@/core/server'
import { store } from '@/core/store'

/** The video or the voice of a call. */
export interface CallPart {
  /** Its fee, in yuan. */
  consumeAcount?: number | string
  /** "platform": the family pays it in this app; "prison": it does not. */
  pattern?: string
  /** Seconds. */
  callLen?: number
}

/** What a call has cost. */
export interface CostInfo extends CallPart {
  /** Of the account that pays it; below 0 the family owes that much. */
  balance: number
  /** The fee after a discount. */
  videoAmount?: number | string
  /** What is still to pay of it. */
  oweAmount?: number | string
  payMode?: string
  /** 0 while it is not paid. */
  payStatus?: number
  callRecordsId?: string
  type?: number
  /** The unit that called. */
  alias?: string
  startTm?: string
  /** `experience` "1": it was a trial. */
  audioObject?: CallPart & { experience?: string }
}

const withCodes = numbered('payStatus', 'type')

/** The charge of one call; when the wish names none, of the call that is still owed. */
export async function fetchCostInfo(wish: object) {
  const data = { ...wish, id: store.familyinfo.id }
  const found = await askResult<CostInfo | null>(endpointTable.getCallRecord, data, { by: 'http2' })
  return found ? withCodes(found) : undefined
}

/** Nothing when no call is owed, or the last one though it is paid. */
export const latestCharge = () => fetchCostInfo({ pattern: 'platform' })

export const isUnpaid = ({ balance, payStatus, consumeAcount }: CostInfo) =>
  balance < 0 || (payStatus === 0 && Number(consumeAcount) > 0)

export const discountOf = ({ consumeAcount = 0, videoAmount }: CostInfo) =>
  subtractMoney(consumeAcount, videoAmount ?? consumeAcount)

/** What happens to those who do not pay. */
export const debtConsequences = ['1.将无法再接听家属来电', '2.同时会被列入相关单位黑名单']
