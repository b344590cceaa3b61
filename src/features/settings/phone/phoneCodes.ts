import { endpointTable, http } from '@/core/server'
import { isSmsCodeRight, tellSent } from '@/ui'

/** The codes for a change of number, as the service that checks them knows them. */
const type = '8'

export const sendCode = (phone: string) =>
  tellSent(async () => {
    const { result, message } = await http<{ status?: number | string }>(
      endpointTable.send_update_phone_sms,
      { phone },
    )
    return String(result?.status) === '1' ? undefined : message || '验证码发送失败'
  }, '发送验证码成功')

export const isCodeRight = (phone: string, code: string) => isSmsCodeRight({ phone, type, code })

export const isCodeFull = (code: string) => code.length > 3
