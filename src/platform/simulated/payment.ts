/*
 * Answers payment, sharing, mini program and account binding calls with sheets in place of the
 * other apps. A payment runs through pay, which shows the amount, has tellServer report a paid
 * order and returns one of three words. The payment methods of payPlugin turn that word into their
 * own answers, while appPay drops it.
 */
import { installedApps, type OtherApp } from '../installedApps'
import type { BindingPluginHalf, PayModuleHalf, PayPluginHalf, QqModuleHalf, WxModuleHalf } from '../vendors'
import { takePhoto } from './camera'
import { inOtherApp, openOtherApp } from './otherApp'
import { documentPicture } from './picture'
import { askInSheet } from './sheet'

type PayingApp = Extract<OtherApp, 'wechat' | 'alipay'> | 'unionpay'
const names: Record<PayingApp, string> = { wechat: '微信', alipay: '支付宝', unionpay: '云闪付' }

/** Asks in place of the payment app and tells the stand-in server what the real app would tell the real one. */
async function pay(app: PayingApp, order: unknown): Promise<'success' | 'cancel' | 'notInstalled'> {
  // Unionpay has no entry in installedApps, so it cannot be marked as missing: its sheet opens
  // again even after the last button was tapped.
  if (app !== 'unionpay' && !installedApps[app]) return 'notInstalled'
  const name = names[app]
  return inOtherApp(() =>
    askInSheet({
      title: `模拟${name}支付`,
      text: amountOf(order),
      buttons: {
        支付: async () => ((await tellServer(app, order)) ? 'success' : 'cancel'),
        '支付，但稍后才到账': async () => ((await tellServer(app, order, true)) ? 'success' : 'cancel'),
        取消支付: 'cancel',
        [`手机未安装${name}`]: () => {
          // Until the next start, so that the app's own advice can be seen when paying again.
          if (app !== 'unionpay') installedApps[app] = false
          return 'notInstalled'
        },
      },
    }),
  )
}

/**
 * True when the server accepts. A refusal, a failed request or an error status opens a second
 * sheet whose only button gives false, so pay ends as 'cancel'. Ours still counts as in the
 * background meanwhile.
 */
async function tellServer(by: PayingApp, order: unknown, isLate = false): Promise<boolean> {
  const reply = await fetch('/server/panel/paid', {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ by, order, isLate }),
  }).catch(() => undefined)
  const refusal = reply?.ok ? (await reply.json()).refusal : '模拟服务器没有收到这笔支付'
  return !refusal || askInSheet({ title: '支付失败', text: refusal, buttons: { 返回: false } })
}

/** Pay data is the server's secret; an amount shows only where it can be read. */
function amountOf(order: unknown) {
  // A lone % is escaped first, since decodeURIComponent throws on it: '5% off' becomes '5%25 off'
  // and decodes back to '5% off'.
  const text = decodeURIComponent(JSON.stringify(order ?? '').replace(/%(?![\da-f]{2})/gi, '%25'))
  // Backslashes may stand between name and number because a JSON string within the order has its
  // quotes escaped. By now total_amount%3D8.50 reads total_amount=8.50 and gives 8.50.
  const amount = /(?:total_?amount|amount|price)["':=\\\s]+(\d+(?:\.\d+)?)/i.exec(text)?.[1]
  return amount ? `¥ ${amount}` : '金额见订单'
}

const alipayAnswers = { success: 'success', cancel: 'cancel', notInstalled: 1003 }

export const payPlugin: PayPluginHalf = {
  aliPayFunction: async ({ order }) => ({ result: alipayAnswers[await pay('alipay', order)] }),
  cloudPay: async ({ order }) => ({ result: await pay('unionpay', order) }),

  async weixinPay({ page }) {
    const result = await pay('wechat', page)
    if (result !== 'success') return { result: result === 'cancel' ? 'cancel' : 'fail' }
    // Drops everything through the first question mark: 'pay?merOrderId=42' gives
    // {"merOrderId":"42"}. Without a query the id is null.
    const merOrderId = new URLSearchParams(page.replace(/^[^?]*\??/, '')).get('merOrderId')
    return { result: JSON.stringify({ merOrderId }) }
  },

  async TakePhonos({ side }) {
    const title = { n: '身份证人像面', y: '身份证国徽面' }[side] ?? '通行证件'
    const [photo] = await takePhoto(`模拟证件相机：${title}`, { 示例证件: () => documentPicture(title) })
    return { result: photo ? URL.createObjectURL(photo) : 'cancel' }
  },

  // Reads the count that the file name of a simulated photo carries: faces-3.jpg gives 3, a path
  // without such a name gives 1.
  checkFace: async ({ path }) => ({ faceSize: Number(/faces-(\d+)/.exec(path)?.[1] ?? 1) }),
}

export const payModule: PayModuleHalf = {
  init: async () => {},
  saveLog: async ({ text }) => console.debug(text),
  async appPay({ kind, payload }) {
    await pay(kind === 'wx' ? 'wechat' : 'alipay', payload)
  },
}

/**
 * Cancelling rejects, and from a function: a rejected promise made together with the sheet would
 * count as unhandled before anybody taps.
 */
const shareIn = (app: string, title?: string, address?: string) =>
  inOtherApp(() =>
    askInSheet({
      title: `模拟${app}分享`,
      text: [title, address].filter(Boolean).join(' · '),
      buttons: { 发送: undefined, 取消: () => Promise.reject(new Error('用户取消分享')) },
    }),
  )

export const qqModule: QqModuleHalf = {
  share: ({ title, href }) => shareIn('QQ', title, href),
}

export const wxModule: WxModuleHalf = {
  share: ({ title, href, miniProgram, imageUrl }) =>
    shareIn('微信', title, href ?? miniProgram?.path ?? imageUrl),
  openWxMiniProgram: () => openOtherApp('微信小程序', '本服务的小程序'),
  launchMiniProgram: ({ id }) => openOtherApp('微信小程序', id),
  openOfficialAcountWxMiniProgram: ({ details }) => openOtherApp('微信小程序', details),
}

export const bindingPlugin: BindingPluginHalf = {
  wechatBinding: () =>
    inOtherApp(() =>
      askInSheet({
        title: '模拟微信授权',
        text: '允许本应用获取你的微信身份？',
        buttons: {
          允许: { result: JSON.stringify({ openid: 'simulated-wechat-user', nickname: '微信用户' }) },
          拒绝: () => Promise.reject(new Error('用户取消授权')),
        },
      }),
    ),
  // A refusal resolves with 'Fail' here, whereas wechatBinding rejects, so callers have to handle
  // the two differently.
  zfbBindingAutoCode: () =>
    inOtherApp(() =>
      askInSheet({
        title: '模拟支付宝授权',
        text: '允许本应用获取你的支付宝身份？',
        buttons: {
          允许: { result: 'simulated-alipay-user' },
          '允许，但这是别人的支付宝': { result: 'somebody-else' },
          拒绝: { result: 'Fail' },
        },
      }),
    ),
}
