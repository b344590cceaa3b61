import { askAccepted, endpointTable } from '@/core/server'

interface Refund {
  refundOrderId?: string
  refundFundsDesc?: string
  settleDate?: string
  /** In fen, of what was paid from the balance. */
  sendBackAmount?: number
  /** Of what a payment app paid: ready to be shown, or else in fen. */
  totalAmount?: string | number
  totalFee?: number
}

/** 123456 is "1,234.56"; nothing stays nothing. */
function amountOfFen(fen?: number | string | null) {
  const [whole = '', decimals] = (Number(fen) / 100).toFixed(2).split('.')
  return Number(fen) ? `${whole.replace(/\B(?=(\d{3})+$)/g, ',')}.${decimals}` : ''
}

/** By how the order was paid. */
export const refundWays = {
  balance: {
    read: (id: string) =>
      askAccepted<Refund | null>(`${endpointTable.orderRefund}/${encodeURIComponent(id)}`),
    amountOf: ({ sendBackAmount }: Refund) => amountOfFen(sendBackAmount),
  },
  payApp: {
    read: (id: string) =>
      askAccepted<Refund | null>(`${endpointTable.orderRefund_wx_ali}?id=${encodeURIComponent(id)}`),
    amountOf: ({ totalAmount, totalFee }: Refund) => String(totalAmount || '') || amountOfFen(totalFee),
  },
}

export type RefundWay = keyof typeof refundWays
