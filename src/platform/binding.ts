import { bindingPlugin } from './vendors'

export interface WechatUser {
  openid: string
  nickname: string
}

/** Asks WeChat who the user is. Fails with WeChat's own words when the user refuses. */
export async function wechatBinding(): Promise<WechatUser> {
  const user = readAnswer((await bindingPlugin.wechatBinding()).result)
  return { openid: user.openid, nickname: user.nickname ?? '' }
}

/** Asks Alipay for leave, with the address that the server made; gives the code that the server wants. */
export async function zfbBindingAutoCode(url: string): Promise<string> {
  return readAnswer((await bindingPlugin.zfbBindingAutoCode({ url })).result).openid
}

/** The answer is the id alone, or a record that holds it. */
function readAnswer(answer: unknown): { openid: string; nickname?: string } {
  const text = typeof answer === 'string' ? answer.trim() : JSON.stringify(answer ?? '')
  const user = text.startsWith('{') ? JSON.parse(text) : { openid: text }
  if (!user.openid || user.openid === 'Fail') throw new Error('授权失败')
  return user
}
