import { showToast } from '@/core/notices'
import { endpointTable, http, phonePostCode } from '@/core/server'
import { tellSent } from '@/ui'
import type { PhoneService } from '../services'

type Sms = Parameters<typeof phonePostCode>[0]

async function byOlderService(sms: Sms) {
  const json = sms
  const { result, message } = await http<{ status?: string } | null>(endpointTable.sendSmsCode, { json })
  return String(result?.status) === '1' ? undefined : message || '验证码发送失败'
}

/** Has a code sent in the service's way; answers whether one is on its way. */
export async function textCode({ is, unitType }: PhoneService, sms: Sms) {
  if (is === 'centreVisits' && unitType === 'KANSOUSUO')
    return tellSent(() => byOlderService(sms), '验证码发送成功')
  const { message } = await phonePostCode(sms)
  if (is === 'centreVisits' && message) showToast(message)
  return true
}
