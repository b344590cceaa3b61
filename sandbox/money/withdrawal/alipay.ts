import { needs, ok, okByCode, operations, refuse } from '../../server/operations'
import { state } from '../../server/state'
import { type Account, mustBe } from '../../world/people'

/** By family: the Alipay account that money is paid out to. It is empty once unbound, and missing if none ever was. */
const alipayAccounts = state<Record<string, string>>('alipayAccounts', () => ({ 'family-4': '13800138003' }))

export const hasAlipay = ({ id }: Account) => Boolean(alipayAccounts[id])

interface Authorisation {
  verifyId: string
  account: string
  logonId: string
  isUsed?: boolean
}
const authorisations = state<Authorisation[]>('alipayAuthorisations', () => [])

/** What the simulated Alipay answers for the person who holds the phone. */
const ownAlipay = 'simulated-alipay-user'

export default operations({
  getBindingStatus: needs('userId', ({ data, caller }) => {
    mustBe(caller, data.userId)
    const logonId = alipayAccounts[caller.id]
    if (logonId === undefined) return okByCode(null)
    const { id: userId, phone } = caller
    return okByCode({ userId, phone, wxStatus: '0', alipayStatus: logonId ? '1' : '0', logonId })
  }),

  /** It only unbinds: a binding takes Alipay's word. */
  saveOrUpdate: needs('userId alipayStatus', ({ data, caller }) => {
    mustBe(caller, data.userId)
    if (data.alipayStatus !== '0') return refuse('请通过支付宝授权绑定')
    alipayAccounts[caller.id] = ''
    return ok('')
  }),

  getAuthCode: needs('name logonId idCard', ({ data, caller }) => {
    const verifyId = `verify-${authorisations.length + 1}`
    authorisations.push({ verifyId, account: caller.id, logonId: data.logonId })
    return ok({ verifyId, url: `alipays://simulated/authorise?verifyId=${verifyId}` })
  }),

  certVerify: needs('authCode verifyId', ({ data, caller }) => {
    const own = authorisations.find((one) => one.verifyId === data.verifyId && one.account === caller.id)
    if (!own || own.isUsed) return refuse('授权已失效，请重新绑定')
    own.isUsed = true
    if (data.authCode !== ownAlipay) return ok('', { status: 2, message: '支付宝账户不匹配' })
    alipayAccounts[caller.id] = own.logonId
    return ok('')
  }),
})
