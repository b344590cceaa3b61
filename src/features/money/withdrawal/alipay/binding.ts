import { sendOnce } from '@/core/sending'
import { accepted, askServer, type Endpoint, endpointTable, httpbd, unrefused } from '@/core/server'
import { store } from '@/core/store'
import { askWalletService } from '../walletService'

export interface AlipayBinding {
  /** "1" bound, "0" not bound; anything else is neither. */
  alipayStatus: string
  logonId?: string
}

/** A family that has never bound anything has no record. Where there is one, it counts whatever stands beside it. */
export async function getBindingStatus(): Promise<AlipayBinding> {
  const wish = { userId: store.familyinfo.id }
  const reply = await askServer<AlipayBinding | null>(endpointTable.getBindingStatus, wish, { by: 'httpbd' })
  const found = reply.result || unrefused(reply).result || { alipayStatus: '0' }
  return { ...found, alipayStatus: String(found.alipayStatus) }
}

export const unbindAlipay = () => askWalletService(endpointTable.saveOrUpdate, { alipayStatus: '0' })

/** The two steps of an authorisation name the family by its number alone. */
async function askByPhone<Result>(endpoint: Endpoint, data: object) {
  const header = { 'Content-Type': 'application/json', SYS_SIGN: 'APP', PHONE: store.familyinfo.phone ?? '' }
  return accepted(await httpbd<Result>(endpoint, data, { method: 'POST', header })).result
}

export const getAuthCode = (holder: Record<'name' | 'logonId' | 'idCard', string>) =>
  askByPhone<{ verifyId: string; url: string }>(endpointTable.getAuthCode, holder)

/** An authorisation serves once: sent again it would be refused, although the account is bound. */
export const verifications = sendOnce<Record<'authCode' | 'verifyId' | 'logonId', string>, true>({
  name: 'sentAlipayBinding',

  async send({ authCode, verifyId }) {
    await askByPhone(endpointTable.certVerify, { authCode, verifyId })
    return true
  },

  async find({ logonId }) {
    const bound = await getBindingStatus()
    return bound.alipayStatus === '1' && bound.logonId === logonId ? [true] : []
  },
})
