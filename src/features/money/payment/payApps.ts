import { events } from '@/core/events'
import { store } from '@/core/store'
import { appPay } from '@/platform/payment'
import type { PayData, PayMethod } from './order'

interface PayApp {
  /** Also where a service asks for a method by the app that it takes. */
  name: Exclude<PayMethod, 'balance'>
  missingText: string
  isInstalled(): boolean
  open(payData: PayData): Promise<unknown>
}

const alipay: PayApp = {
  name: 'alipay',
  missingText: '您还未安装支付宝!',
  isInstalled: () => store.isAliPayExist,
  open: ({ body }) => appPay('ali', body),
}

const wechat: PayApp = {
  name: 'wechat',
  missingText: '您还未安装微信!',
  isInstalled: () => store.isWxExist,
  open: (payData) => appPay('wx', payData),
}

/** Which app an order goes to. What the balance is to pay goes to none, unless the server wants it paid in WeChat. */
export const payApps: Record<PayMethod, PayApp> = { alipay, wechat, balance: wechat }

export function isInstalled(method: PayMethod) {
  events.emit('hasPayApp')
  return payApps[method].isInstalled()
}

export async function openByModule(payData: PayData, method: PayMethod) {
  await payApps[method].open(payData)
  return undefined
}
