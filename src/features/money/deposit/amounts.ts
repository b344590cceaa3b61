/** Amounts stand here as the server writes them. One that it leaves out is unknown, and not 0. */
export const asTold = (amount?: number | string | null) => amount ?? '--'

/** "退款成功(￥15)" */
export const withRefund = (state: string, amount?: number | string | null) =>
  amount == null ? state : `${state}(￥${amount})`
