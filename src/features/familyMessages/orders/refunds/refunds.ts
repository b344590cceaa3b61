import { askServer, endpointTable } from '@/core/server'

/** Money that a family wants back for a message or a package. */
export interface Refund {
  status: string
  refundCode?: string
  /** What is expected back, in yuan, and in the end what has come. */
  predictMoney?: number
  type?: string
  refundReason?: string
  cretime?: string
  denyReason?: string
  /** How often people may apply once more after they have withdrawn this. */
  remainTime?: number
}

export async function readRefund(id: string) {
  const reply = await askServer<Refund | null>(endpointTable.refundRecordDetail, { id })
  return reply.status ? reply.result : undefined
}
