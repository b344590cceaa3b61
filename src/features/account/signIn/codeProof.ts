import { isVerdict } from '@/core/server'
import type { FamilyInfo } from '@/core/store'
import { familyByCode } from '../session'

/** A code works once: the family that it has proved is kept for the next try, and one sent in vain is not called wrong. */
export function codeProof() {
  const proved = new Map<string, FamilyInfo>()
  const unanswered = new Set<string>()

  return async (phone: string, code: string) => {
    const key = `${phone} ${code}`
    const isRepeated = unanswered.has(key)
    unanswered.add(key)
    try {
      if (!proved.has(key)) proved.set(key, await familyByCode(phone, code))
    } catch (failure) {
      if (!isVerdict(failure)) throw failure
      if (!isRepeated) {
        unanswered.delete(key)
        throw failure
      }
    }
    const family = proved.get(key)
    if (!family) throw { message: '该验证码可能已被使用，请重新获取验证码' }
    return family
  }
}
