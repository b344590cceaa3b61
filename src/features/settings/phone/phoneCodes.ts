import { showToast, whileSending } from '@/core/notices'
import { endpointTable, http, verificationCode } from '@/core/server'
import { tellSent } from '@/ui'

/** The codes for a change of number, as the service that checks them knows them. */
const type = '8'

export const sendCode = (phone: string) =>
  tellSent(
    async () => {
      const { result, message } = await http<{ status?: number | string }>(
        endpointTable.send_update_phone_sms,
        { phone },
        { isLoading: true, mask: true },
      )
      return String(result?.status) === '1' ? undefined : message || '验证码发送失败'
    },
    '发送验证码成功',
    '连接超时，请稍后重试',
  )

export async function isCodeRight(phone: string, code: string) {
  const isRight = await whileSending(() => verificationCode({ phone, code, type }))
  if (!isRight) showToast('验证码有误，请重新输入')
  return isRight
}

export const isCodeFull = (code: string) => code.length > 3
