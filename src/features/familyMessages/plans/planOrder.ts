import { askResult, endpointTable } from '@/core/server'
import { store } from '@/core/store'
import { askPage } from '@/core/use'
import type { NamedState } from '@/ui'
import { messageKinds, renewTerms } from '../service'

/** A plan that was ordered. The codes come as numbers or as texts. */
export interface PlanOrder {
  bookId: string
  userId: string
  phone: string
  syoufk: string
  syouName: string
  chargeMode: number | string
  chargeMonth: number
  status: number | string
  openStatus: number | string
  startTm: string
  endTm: string
  createTm: string
  /** When it was paid. */
  modifyTm: string
  /** Yuan. */
  amount: number
  tradeNo: string
  payMode: number | string
  /** How many messages can still be sent with it. */
  restTimes: number
  refundId?: string
}

export const isPlanPaid = ({ status }: PlanOrder) => ['1', '8'].includes(String(status))

/** People who read that a plan is paid must not read elsewhere that none is open, and buy another. */
const tellTerms = (orders: PlanOrder[]) =>
  renewTerms(orders.filter(isPlanPaid).map(({ modifyTm }) => modifyTm))

async function listPlanOrders(page: object) {
  const query = { ...page, userId: store.familyinfo.id, status: '1' }
  const found = await askPage<PlanOrder>(endpointTable.page_query_order, query)
  tellTerms(found.rows)
  return found
}

/** Of all units, the newest first. */
export const findPlanOrders = (pageNo = 1) => listPlanOrders({ pageNo, pageSize: '20' })

/** By what its row in the list says of it. */
export async function readPlanOrder({ bookId, userId, phone, syoufk, chargeMode }: PlanOrder) {
  const query = { bookId, userId, phone, syoufk, chargeMode }
  const found = await askResult<PlanOrder | null>(endpointTable.getUserBook, query)
  if (found) tellTerms([found])
  return found
}

export async function lastPaidPlan() {
  const { name, phone } = store.familyinfo
  if (!name) return undefined
  const { rows } = await listPlanOrders({ pageNo: '1', pageSize: '8', name, phone })
  return rows.find(isPlanPaid)
}

const { letter, video } = messageKinds
/** "家书" or "视频" */
export const planWord = ({ chargeMode }: Pick<PlanOrder, 'chargeMode'>) =>
  (Number(chargeMode) === letter.messageMode ? letter : video).word

export const planTitle = (order: PlanOrder) => `${order.syouName}-${planWord(order)}服务`

const listStates: Record<string, NamedState> = {
  0: { text: '待付款', tone: 'red' },
  1: { text: '支付成功', tone: 'green' },
  4: { text: '退款中', tone: 'red' },
  5: { text: '退款成功', tone: 'green' },
  6: { text: '拒绝退款', tone: 'text' },
  7: { text: '交易关闭', tone: 'text' },
  8: { text: '交易成功', tone: 'green' },
}
const detailStates: typeof listStates = {
  ...listStates,
  0: { text: '未付款', tone: 'red' },
  2: { text: '已退订', tone: 'text' },
  3: { text: '支付失败', tone: 'text' },
  7: { text: '已取消', tone: 'text' },
}
export const planState = ({ status }: PlanOrder): NamedState | undefined => listStates[status]
export const planStateInDetail = ({ status }: PlanOrder): NamedState | undefined => detailStates[status]

/** On two lines. */
export const validity = ({ startTm, endTm }: PlanOrder) => startTm && `${startTm}\n至${endTm}`

const services: Record<string, string> = { 0: '已退订', 1: '使用中', 2: '已过期', 3: '冻结中' }

export const serviceFacts = (order: PlanOrder) => [
  {
    label: '服务状态',
    value: services[order.openStatus] ?? '已关闭',
    isAlert: Number(order.openStatus) === 2,
  },
  { label: '服务时长', value: `${order.chargeMonth}个月` },
  order.startTm && { label: '有效期', value: validity(order) },
]
