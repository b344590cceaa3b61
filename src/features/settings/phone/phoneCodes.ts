/*
 * Sends and checks the code that proves a phone number during its change.
 */
import { codeGuesses, endpointTable, http, unrefused } from '@/core/server'
import { isSmsCodeRight, tellSent } from '@/ui'

export const sendCode = (phone: string) =>
  tellSent(async () => {
    const reply = await http<{ status?: number | string } | null>(endpointTable.send_update_phone_sms, {
      phone,
    })
    const { result, message } = unrefused(reply)
    // Status 1, as number or text, means sent. Otherwise the returned text tells why, with a
    // fallback for an empty message.
    return String(result?.status) === '1' ? undefined : message || '验证码发送失败'
  }, '发送验证码成功')

export const isCodeRight = (phone: string, code: string) =>
  isSmsCodeRight({ phone, type: codeGuesses.phoneChange, code })

export const isCodeFull = (code: string) => code.length > 3
