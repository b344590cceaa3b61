import { events } from '@/core/events'
import { store } from '@/core/store'
import { appPay } from '@/platform/payment'
import type { PayData, PayMethod } from './order'

export const missingText = (method: PayMethod) =>
  method === 'wechat' ? '您还未安装微信!' : '您还未安装支付宝!'

export function isInstalled(method: PayMethod) {
  events.emit('hasPayApp')
  return method === 'wechat' ? store.isWxExist : store.isAliPayExist
}

export async function openByModule(payData: PayData, method: PayMethod) {
  await (method === 'wechat' ? appPay('wx', payData) : appPay('ali', payData.body))
  return undefined
}
