/*
 * Fetches a single top-up and turns records into the texts that rows and detail pages show. The
 * centres have their own request and their own detail, while `topUpFigure` serves both kinds of
 * row through a flag. Codes become words through `named`, which uses them as keys of the tables
 * below. The functions that build texts ask nothing of the server, so they can be called again on
 * the same record.
 */
import { numFilter } from '@/core/format'
import { askServer, bareRecord, endpointTable, http5, unrefused } from '@/core/server'
import { store } from '@/core/store'
import { topUpPayNames } from '@/features/money/payment'
import type { Facts } from '@/ui'

type Code = number | string
type Names = Record<number, string>

export interface TopUpRecord {
  id: string
  /** Its id in the older service. */
  rechargeRecordId?: string
  createTm?: string
  /** What was paid, and its face value. */
  actual?: Code
  amount?: Code
  status?: Code
  rechargeType?: Code
  merOrderId?: string
  refundAmount?: Code
  refundTime?: string
}

/**
 * Although this is a POST, the id travels in the query string, encoded so that special characters
 * cannot change the address, and the body stays empty. The result may be null, which callers have
 * to expect.
 */
export async function fetchTopUp(id: string) {
  const url = `${endpointTable.paycheckDetail_new}?id=${encodeURIComponent(id)}`
  return unrefused(await http5<TopUpRecord | null>(url, {}, { method: 'POST' }, store.familyinfo.id, true))
    .result
}

export const fetchCentreTopUp = (id: string) =>
  bareRecord<TopUpRecord>(
    askServer(endpointTable.paycheckDetail + encodeURIComponent(id), {}, { by: 'http2', method: 'GET' }),
    'rechargeType',
  )

const paid = 4
const refunded = 6
/**
 * The index is the status code, so entries must keep their places: 4 gives "充值成功", and 6 has no
 * entry and gives undefined. `paymentStates` words the same codes differently for the detail
 * pages.
 */
const listStates = ['未付款', '待付款', '充值失败', '待付款', '充值成功', '等待退款']
export const paymentStates = ['', '未知状态', '付款失败', '待付款', '已付款', '退款中', '已退款', '退款失败']
/**
 * The blanks come after the spread, or the shared names for 1 and 5 would win.
 */
const centrePayNames: Names = { ...topUpPayNames, 1: '', 5: '' }

/**
 * NaN is the key for a missing code, so nothing is found. Without it a null would become 0 and
 * pick the first name. Codes in strings work too: "4" finds entry 4.
 */
const named = (names: Names, code?: Code) => names[Number(code ?? Number.NaN)]

/** The centres' pages show it as money that has left. */
const spent = (actual?: Code) => (Number(actual) ? `-${numFilter(actual)}` : '0')

/** A centre's row names a state only where it would otherwise read as paid. */
export function topUpFigure({ actual, status }: TopUpRecord, isPrison: boolean) {
  const state = named(listStates, status)
  // A missing amount or the number 0 reads "0元" without going through the formatter.
  if (isPrison) return { figure: `${actual ? numFilter(actual) : 0}元`, figureNote: state }
  return { figure: spent(actual), figureNote: Number(status) === paid ? undefined : state }
}

export function topUpDetail(topUp: TopUpRecord) {
  const { actual, amount, status, rechargeType, createTm, merOrderId, refundAmount, refundTime } = topUp
  const state = named(paymentStates, status)
  // Only status 6 raises the alert. With a `refundAmount` of 20 and a `refundTime`, it marks the
  // state and both refund lines.
  const isAlert = Number(status) === refunded
  // A condition that fails leaves a falsy entry in the list instead of a line. A missing
  // `refundAmount` becomes NaN, which is not above 0, so it adds no line.
  const facts: Facts = [
    { label: '面值', value: numFilter(amount) },
    { label: '付款方式', value: named(topUpPayNames, rechargeType) },
    { label: '交易时间', value: createTm },
    { label: '付款单号', value: merOrderId },
    { label: '状态', value: state, isAlert },
    Number(refundAmount) > 0 && { label: '退款金额', value: refundAmount, isAlert },
    refundTime && { label: '退款时间', value: refundTime, isAlert },
  ]
  return { amount: numFilter(actual), state, facts }
}

/**
 * The time is the caller's to give: the record's own `createTm` is not read here. The amount
 * carries a minus sign through `spent`, and status 4 reads "交易成功" instead of the "已付款" in
 * `paymentStates`.
 */
export function centreTopUpDetail(
  { actual, amount, status, rechargeType, merOrderId }: TopUpRecord,
  createTm?: string,
) {
  const facts: Facts = [
    { label: '付款方式', value: named(centrePayNames, rechargeType) },
    { label: '面值', value: numFilter(amount) },
    { label: '交易时间', value: createTm },
    { label: '付款单号', value: merOrderId },
  ]
  return {
    amount: spent(actual),
    state: Number(status) === paid ? '交易成功' : named(paymentStates, status),
    facts,
  }
}
