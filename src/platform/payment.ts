import { payModule, payPlugin } from './vendors'

/** What a payment app says is not the last word: the server knows whether an order is paid. */
export type PayResult = 'success' | 'fail' | 'notInstalled'

/** Alipay's answer when the phone does not have it. */
const noAlipay = '1003'

/** Pays an order in Alipay with the data that the server gave for it. */
export async function aliPayFunction(order: unknown): Promise<PayResult> {
  const result = String((await payPlugin.aliPayFunction({ order })).result)
  if (result === noAlipay) return 'notInstalled'
  return result === 'success' ? 'success' : 'fail'
}

/** Pays an order through UnionPay. */
export async function cloudPay(order: unknown): Promise<PayResult> {
  return (await payPlugin.cloudPay({ order })).result === 'success' ? 'success' : 'fail'
}

/**
 * Opens a payment page of the service's WeChat mini program. The record names the order, whose state the server
 * knows; nothing at all means that only the server can tell what became of it.
 */
export async function weixinPay(
  page: string,
): Promise<'cancel' | 'fail' | { merOrderId: string } | undefined> {
  const { result } = await payPlugin.weixinPay({ page })
  if (result === 'cancel' || result === 'fail') return result
  try {
    const order = typeof result === 'string' ? JSON.parse(result) : result
    return order?.merOrderId ? { merOrderId: String(order.merOrderId) } : undefined
  } catch {
    return undefined
  }
}

/**
 * Opens WeChat or Alipay on an order: "wx" takes the whole pay data, "ali" its `body`. Whether it was paid is to
 * be asked of the server once the page is shown again.
 */
export async function appPay(kind: 'wx' | 'ali', payload: unknown) {
  await payModule.init()
  await payModule.appPay({ kind, payload })
}
