import { givenUp, showToast, whileLoading } from '@/core/notices'
import { store } from '@/core/store'
import { endpointTable } from './endpoints'
import { isRefusal, isRefusedByCode } from './failure'
import { unrefused } from './member'
import { http5 } from './request'
import type { Failure } from './types'

interface Phone {
  phone: string
  /** What the code is for: "1" and "5" a family phone, "6" or 6 video visits, "7" the password … */
  type: string | number
}

/** What nobody has told us of the codes, and the app had to guess. Try these first when a right code is refused. */
export const codeGuesses = {
  /** The `type` by which the check knows a code for a change of number, which another service sends. */
  phoneChange: '8',
  /** The field in which that change wants the code for the new number. */
  phoneChangeField: 'code',
  /** The `type` by which the same check knows a code for visits at a detention centre: the one it was sent for. */
  detentionVisits: 'publicNotice',
}

/** Mainland numbers go without their prefix, all others with it; the plus is never sent. */
const plain = (phone: string) => phone.replace(/^\+(86)?/, '')

const post = <T>(endpoint: string, data: Phone & { code?: string }) =>
  http5<T>(endpoint, { ...data, phone: plain(data.phone) }, { method: 'POST' }, store.familyinfo.id)

/** Sends an SMS code, which can be given up. Says itself why none was sent, and rejects. */
export async function phonePostCode({ phone, type }: Phone) {
  try {
    return await whileLoading(() => post(endpointTable.sendCommonCode, { phone, type }).then(unrefused))
  } catch (failure) {
    if (failure === givenUp) throw failure
    const { result, message } = failure as Failure
    const refusal = isRefusal(failure) && (result || message)
    showToast(typeof refusal === 'string' ? refusal : '连接超时，请稍后重试')
    throw failure
  }
}

/** Whether the code is the one that was sent. Without an answer it rejects: that is no wrong code. */
export async function verificationCode({ phone, type, code }: Phone & { code: string }): Promise<boolean> {
  try {
    const { status } = await post(endpointTable.checkSmsCode, { phone, type, code })
    return Boolean(status)
  } catch (failure) {
    // A bad `code` alone may have any other reason.
    if (isRefusal(failure) && !isRefusedByCode(failure)) return false
    throw failure
  }
}
