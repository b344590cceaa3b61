import { endpointTable, http5, unrefused } from '@/core/server'
import { tellSent } from '@/ui'

/** A code for a new number ("reg") or a known one (10). With `flag` "0" none was sent. */
const sender = (type: 'reg' | 10, refusal: (message: string) => string) => (phone: string) =>
  tellSent(async () => {
    const options = { method: 'POST' }
    const reply = await http5<{ flag?: string } | null>(endpointTable.sendRegCode, { phone, type }, options)
    const { result, message } = unrefused(reply)
    return result?.flag === '0' ? refusal(message) : undefined
  }, '验证码已发送')

export const sendRegistrationCode = sender('reg', () => '该手机号码已注册')
export const sendRecoveryCode = sender(10, (message) => message || '验证码发送失败')
