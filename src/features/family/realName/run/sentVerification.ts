import { sendOnce } from '@/core/sending'
import { api, type RealNameVerifyRequest } from '@/core/server'
import { store } from '@/core/store'
import { amendFamily, refreshFamily } from '@/features/account'

export interface Verification {
  request: RealNameVerifyRequest
  /** For a change of the face photo: how many were left before it. */
  resnum?: number
}

/** From now on the account is real-named, whether or not its record can be fetched. */
function accepted(family: string | undefined, { request, resnum }: Verification): Verification {
  if (resnum === undefined) amendFamily(family, { name: request.name, idcard: request.idcard })
  return { request, resnum }
}

/** Sent a second time, a verification would use up a change of the face photo. */
export const verificationSending = sendOnce<Verification, Verification>({
  name: 'sentVerification',
  async send(verification) {
    const family = store.familyinfo.id
    await api.realname.verify(verification.request)
    return accepted(family, verification)
  },
  async find(sent) {
    const family = store.familyinfo.id
    const { num, resnum } = (await api.realname.get_info()).result
    const hasArrived = sent.resnum === undefined ? num !== 0 : resnum < sent.resnum
    if (!hasArrived) return []
    // The page that would fetch the account may be closed by now.
    refreshFamily().catch((failure) => console.warn('The verified account did not arrive', failure))
    return [accepted(family, sent)]
  },
})
