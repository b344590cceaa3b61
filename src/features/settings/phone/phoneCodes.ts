import { askServer, endpointTable, http, isRefusal } from '@/core/server'
import { passes, tellSent } from '@/ui'

/** The codes for a change of number, as the service that checks them knows them. */
const type = '8'

export const sendCode = (phone: string) =>
  tellSent(
    async () => {
      const { result, message } = await http<{ status?: number | string }>(
        endpointTable.send_update_phone_sms,
        { phone },
      )
      return String(result?.status) === '1' ? undefined : message || '验证码发送失败'
    },
    '发送验证码成功',
    '连接超时，请稍后重试',
  )

/** A check that gets no answer does not call the code wrong. */
export const isCodeRight = (phone: string, code: string) =>
  passes(async () => {
    const { status } = await askServer(endpointTable.checkSmsCode, { phone, type, code }).catch((failure) => {
      if (isRefusal(failure)) return { status: 0 }
      throw failure
    })
    return status ? undefined : '验证码有误，请重新输入'
  }, '连接超时，请稍后重试')

export const isCodeFull = (code: string) => code.length > 3
