/** The ways to pay, by the codes that orders have for them. */
export const payCodes = { alipay: 1, wechat: 2, balance: 7 } as const
/** In a top-up the two apps have each other's code. */
export const topUpPayCodes = { ...payCodes, alipay: 2, wechat: 1 } as const

/** What records call the ways to pay, by their codes. */
export const payNames = ['', '支付宝', '微信', '银联', '用户余额', '罪犯余额', '押金账户']
export const topUpPayNames = ['', '微信', '支付宝', '银联', '微信', '罪犯余额']
