import { yuan } from '@/core/format'
import { askServer, endpointTable } from '@/core/server'
import type { PictureName } from '@/ui'

/** Money that a family wants back for a message or a plan. */
export interface Refund {
  status: string
  refundCode?: string
  /** What is expected back, in yuan, and in the end what has come. */
  predictMoney?: number
  type?: string
  refundReason?: string
  cretime?: string
  denyReason?: string
  /** How often people may still apply once they have withdrawn this one. */
  remainTime?: number
}

/** Nothing while no amount is known. */
export const refundMoney = (amount?: number) => (amount == null ? '' : yuan(amount))

export async function readRefund(id: string) {
  const { status, result } = await askServer<Refund | null>(endpointTable.refundRecordDetail, { id })
  return status ? result : undefined
}

interface RefundStage {
  title: string
  lines?: readonly string[]
  picture?: PictureName
  canBeWithdrawn?: boolean
}

const waiting = '您已发起退款申请，请耐心等待工作人员处理'
const prospects = [
  '如果Tamsel平台同意退款，系统将原路退款给您',
  '如果拒绝，您可以再次发起，Tamsel平台会重新处理',
]

const states: Record<string, RefundStage> = {
  WAIT_ACCEPT: { title: waiting, lines: prospects, canBeWithdrawn: true },
  WAIT_RATIFY: { title: '待审批', lines: prospects, canBeWithdrawn: true },
  APPROVE: { title: '审批通过', canBeWithdrawn: true },
  REFUNDED: {
    title: '退款成功',
    lines: ['已原路退回您的支付账号，可能会有2-3工作日的延迟，请注意查收'],
    picture: 'success',
  },
  REFUND_FAIL: { title: '退款失败', picture: 'failure', canBeWithdrawn: true },
  CANCELED: { title: '已取消', canBeWithdrawn: true },
  DENY: {
    title: 'Tamsel平台已拒绝您的退款',
    lines: ['您可以再次发起，工作人员会重新处理'],
    picture: 'failure',
  },
}

export function refundStage({ status, denyReason }: Refund): RefundStage {
  const state = states[status] ?? { title: waiting }
  return status === 'DENY' ? { ...state, lines: [...state.lines!, `拒绝原因：${denyReason ?? ''}`] } : state
}
