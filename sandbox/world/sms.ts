import { now } from '../server/clock'
import { type Call, needs, ok, okByCode, operations, refuse } from '../server/operations'
import { state } from '../server/state'

interface Sms {
  phone: string
  code: string
  at: number
  /** The code was typed in rightly; some requests want to see that before they carry out anything. */
  checked: boolean
}

/** The last one first. */
export const messages = state<Sms[]>('sms', () => [])
const tenMinutes = 600_000

export function sendCode(phone: string) {
  if (!/^\d{8,11}$/.test(phone)) throw refuse('手机号码格式不正确')
  messages.unshift({ phone, code: '123456', at: now().getTime(), checked: false })
  return okByCode('', { message: '验证码发送成功' })
}

const lastTo = (phone: string) => {
  const sms = messages.find((one) => one.phone === phone)
  return sms && now().getTime() - sms.at < tenMinutes ? sms : undefined
}

/** Whether this code was sent to the phone in the last ten minutes. Looking does not use it up. */
export function codeFits(phone: string, code: unknown) {
  const sms = lastTo(phone)
  if (!sms || String(code) !== sms.code) return false
  sms.checked = true
  return true
}

/** Whether the phone's last code has been typed in rightly a short while ago. */
export const wasChecked = (phone: string) => Boolean(lastTo(phone)?.checked)

/** For requests that carry a code: uses it up, or refuses. */
export function takeCode(phone: string, code: unknown) {
  if (!codeFits(phone, code)) throw refuse('验证码错误或已过期')
  messages.splice(0, messages.length, ...messages.filter((one) => one.phone !== phone))
}

const send = ({ data }: Call) => sendCode(String(data.phone))

export default operations({
  sendCommonCode: needs('phone type', send),
  sendSmsCode: needs('phone type', (call) => ({ ...send(call), result: { status: '1' } })),
  elseSendCode: needs('phone', send),
  reqTmsyusersmsSendbindwxcode: needs('phone openId', (call) => ok('', { message: send(call).message })),
  checkSmsCode: needs('phone code type', ({ data }) =>
    codeFits(String(data.phone), data.code) ? ok('') : refuse('验证码有误，请重新输入'),
  ),
})
