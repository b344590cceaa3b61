import { strDec } from '../../src/core/server/cipher'
import { type Account, accountByPhone, accounts } from '../world/people'
import type { Data } from './operations'

/** The two steps of Alipay's authorisation bring the phone in clear, and no password. */
const byPhoneAlone = /^8543\/api\/tms\/app\/accountinfo\/(getAuthCode|certVerify)$/

/**
 * Whose request this is, by what its service receives: the family id; or phone (for some texts the identity number) and
 * password, which are checked; or, for the form services alone, which get neither, the data themselves.
 */
export function callerOf(header: Headers, data: Data, address: string): Account | undefined {
  const id = header.get('authorization')
  if (id) return accounts.find((account) => account.id === id)

  if (byPhoneAlone.test(address)) return accountByPhone(header.get('PHONE') ?? '')
  const name = strDec(header.get('PHONE') ?? '')
  if (name) {
    const account = accountByPhone(name) ?? accounts.find(({ idcard }) => idcard === name)
    return account && knows(account, strDec(header.get('PASSWORD') ?? '')) ? account : undefined
  }
  if (!/^(8643|unit)\//.test(address)) return undefined
  return accounts.find(({ id, phone }) => id === data.creuser || phone === (data.phone ?? data.familyphone))
}

/** After a sign-in without a password the app sends a blank one, which only counts while that sign-in lasts. */
function knows(account: Account, password: string) {
  return password.trim() ? password === account.password : account.signedIn
}
