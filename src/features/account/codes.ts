import { endpointTable, http5 } from '@/core/server'
import { tellSent } from '@/ui'

const late = '连接超时，请稍后重试'

/** A code for a new number ("reg") or a known one (10). With `flag` "0" none was sent. */
const request = (phone: string, type: 'reg' | 10) =>
  http5<{ flag?: string }>(
    endpointTable.sendRegCode,
    { phone, type },
    { method: 'POST', isLoading: true, mask: true },
  )

export const sendRegistrationCode = (phone: string) =>
  tellSent(
    async () => ((await request(phone, 'reg')).result?.flag === '0' ? '该手机号码已注册' : undefined),
    '验证码已发送',
    late,
  )

export const sendRecoveryCode = (phone: string) =>
  tellSent(
    async () => {
      const { result, message } = await request(phone, 10)
      return result?.flag === '0' ? message || '验证码发送失败' : undefined
    },
    '验证码已发送',
    late,
  )
