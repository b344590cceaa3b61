/*
 * Fetches billed calls from two endpoints and turns them into labelled facts. Both fetchers pass
 * the record through `withCodes`, so the comparisons and table lookups further down can rely on
 * numbers. `callFacts` makes the four facts that both kinds share, and `billFacts` and
 * `centreCallFacts` add their own.
 */
import { numFilter } from '@/core/format'
import { askResult, askServer, bareRecord, endpointTable, numbered } from '@/core/server'
import { payNames } from '@/features/money/payment'
import type { Facts } from '@/ui'

interface BilledCall {
  orgName?: string | null
  startTm?: string
  /** Seconds. */
  callLen?: number | null
  type?: number
}

/** The order that charges one call. */
export interface CallBill extends BilledCall {
  callRecordsId?: string
  /** An index of `billStates`. */
  payStatus?: number
  /** What it costs, also once it is paid. */
  oweAmount?: number | string
  payTime?: string
  consumeMode?: number
  paySucTime?: string
  tradeNo?: string
}

/** A call as the older service keeps it. */
interface CentreCall extends BilledCall {
  consumeAcount?: number
}

/**
 * Strict comparisons depend on this: the text "0" would neither equal 0 in `billFacts` nor be
 * found by `includes` in `canBePaid`.
 */
const withCodes = numbered('payStatus', 'consumeMode', 'type')

/** A record that names no call is no bill. */
export async function fetchBill(callRecordsId?: string) {
  const result = await askResult<CallBill | null>(endpointTable.billDetail_new, { callRecordsId })
  return result?.callRecordsId ? withCodes(result) : undefined
}

export async function fetchCentreCall(id = '') {
  // The id becomes part of the address, where an unencoded slash or question mark would change the
  // path.
  const address = endpointTable.billDetail + encodeURIComponent(id)
  const request = askServer(address, {}, { by: 'http2', method: 'GET' })
  return withCodes(await bareRecord<CentreCall>(request, 'startTm'))
}

/**
 * The position is the `payStatus`, so a new state can only be added at the end.
 */
export const billStates = [
  '待付款',
  '交易成功',
  '交易取消',
  '已过期',
  '已退款',
  '退款中',
  '支付失败',
  '支付中',
]
const payWays: Record<number, string> = { ...payNames, 5: '服刑人员余额' }
/**
 * Looked up by `type`; the empty texts keep 1, 2 and 4 in their places.
 */
export const billTypes = ['', '视频通话', '亲情电话【语音通道】', '', '亲情电话【视讯通道】']
const centreTypes = ['', '视频通话', '语音通话']

/**
 * A failed payment (6) and one still under way (7) can be paid as well. Without a status the bill
 * gets -1 and cannot.
 */
export const canBePaid = ({ payStatus = -1 }: CallBill) => [0, 6, 7].includes(payStatus)

/** "60秒", "1分1秒", "62分5秒" */
const billedLength = (seconds: number) =>
  seconds > 60 ? `${Math.trunc(seconds / 60)}分${seconds % 60}秒` : `${seconds}秒`

/**
 * Sixteen characters keep the time down to the minute: "2024/05/06 14:30:59" becomes "2024/05/06
 * 14:30". A missing length counts as 0 seconds.
 */
const callFacts = (
  { orgName, callLen, type = 0 }: BilledCall,
  time: string | undefined,
  types: string[],
): Facts => [
  { label: '来电单位', value: orgName },
  { label: '来电时间', value: time?.slice(0, 16) },
  { label: '通话时长', value: billedLength(callLen ?? 0) },
  { label: '通话类型', value: types[type] },
]

export function billFacts(bill: CallBill): Facts {
  const { payStatus = -1, payTime, consumeMode = 0, paySucTime, tradeNo } = bill
  // Narrower than `canBePaid`: a bill in state 6 or 7 can be paid, yet shows its way of payment
  // instead of when it was created.
  const isOpen = payStatus === 0
  return [
    ...callFacts(bill, bill.startTm, billTypes),
    isOpen && payTime && { label: '创建时间', value: payTime },
    !isOpen && { label: '支付方式', value: payWays[consumeMode] },
    !isOpen && paySucTime && { label: '支付时间', value: paySucTime },
    tradeNo && { label: '订单号', value: tradeNo },
    { label: '状态', value: billStates[payStatus] },
  ]
}

export const centreCallFacts = (call: CentreCall): Facts => [
  ...callFacts(call, call.startTm?.replace('T', ' ').replace(/-/g, '/'), centreTypes),
  { label: '消费金额', value: call.type === 1 ? `${numFilter(call.consumeAcount)}元` : '0' },
]
