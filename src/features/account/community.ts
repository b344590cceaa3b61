import { endpointTable, http5 } from '@/core/server'
import type { UserInfo } from '@/core/store'

interface Answer {
  /** 0: no account there, 1: normal, 2 and 3: frozen, for the reason in `message`. */
  status: number
  message?: string
  data?: UserInfo
}

/** Signs a family member in to the community, where the same person may have an account. */
export async function enterCommunity(phone: string, id?: string) {
  const { result } = await http5<Answer>(endpointTable.communityLogin, { phone }, { method: 'POST' }, id)
  const { status, message = '', data } = result
  const account: UserInfo = { ...data, accState: status, accMessage: message }
  return { account: status === 0 ? undefined : account, isFrozen: status === 2 || status === 3, message }
}
