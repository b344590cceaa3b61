/*
 * Answers the requests for signing in, registering and changing passwords, all against one shared
 * list of accounts. A sign-in by password goes through a check that counts failures and locks the
 * account for a while. Requests that carry a code hand it to `takeCode`, after the account and any
 * new password have been checked. A refusal leaves either as a returned answer or as a thrown one.
 */
import type { endpoints } from '../../src/features/account/endpoints'
import { now } from '../server/clock'
import { type Data, needs, ok, okByCode, operations, refuse } from '../server/operations'
import { authorRow, personOf } from '../world/community'
import { familyRecord } from '../world/familyRecord'
import { type Account, accountByPhone, accounts, newAccount } from '../world/people'
import { sendCode, takeCode } from '../world/sms'

const triesAllowed = 3
const lockSeconds = 60

/** What the sign-in services say in `code` when they refuse. */
const refused = { noPassword: 2, locked: 3, wrongPassword: 4, unknown: 601 }

const unknown = (extra?: Data) => refuse('该手机号码未注册，请先注册', extra)

/**
 * Throws while the lock lasts and returns quietly otherwise. The rest is rounded up to whole
 * seconds, so 200 ms still count as 1; a `lockedUntil` of 0 or in the past gives zero or less and
 * passes.
 */
function refuseLocked({ lockedUntil }: Account) {
  const lockTime = Math.ceil((lockedUntil - now().getTime()) / 1000)
  if (lockTime <= 0) return
  throw refuse('账号已锁定', { code: refused.locked, result: { lockTime, errorMaxCount: triesAllowed } })
}

function checkPassword(account: Account, password: string) {
  // The lock comes before the comparison: even the right password is refused until it ends, and
  // tries made meanwhile are not counted.
  refuseLocked(account)
  if (!account.password) throw refuse('该账号未设置登录密码', { code: refused.noPassword })
  if (account.password === password) {
    account.wrongPasswords = 0
    return
  }
  account.wrongPasswords++
  // The first wrong password leaves 2 tries and the second 1. The third leaves 0, falls through to
  // the lock and starts the count afresh for the time after it.
  const left = triesAllowed - account.wrongPasswords
  if (left > 0) throw refuse(`密码错误，还可以再试${left}次`, { code: refused.wrongPassword })
  Object.assign(account, { wrongPasswords: 0, lockedUntil: now().getTime() + lockSeconds * 1000 })
  // The lock was set just now, so this throws, and the third failure is answered as locked and not
  // as a wrong password.
  refuseLocked(account)
}

function newPassword({ password }: Data) {
  if (!/^.{8,20}$/.test(String(password))) throw refuse('密码长度在8-20位之间')
  return String(password)
}

export default operations<typeof endpoints>({
  newAppLogin: needs('phone password', ({ data, header }) => {
    const account = accountByPhone(String(data.phone))
    if (!account) return unknown({ code: refused.unknown })
    checkPassword(account, String(data.password))
    return ok({ data: familyRecord(account, header) })
  }),

  communityLogin: needs('phone', ({ caller }) => {
    const person = personOf(caller)
    const { status, message, userId, signature } = person
    return okByCode({
      status,
      message,
      data: status ? { ...authorRow(person), userId, signature } : undefined,
    })
  }),

  sendLoginCode: needs('phone', ({ data }) => {
    const phone = String(data.phone)
    return accountByPhone(phone) ? sendCode(phone) : unknown({ status: 2 })
  }),

  verifyLogin: needs('phone code', ({ data, header }) => {
    const account = accountByPhone(String(data.phone))
    if (!account) return unknown()
    takeCode(account.phone, data.code)
    account.signedIn = true
    return okByCode({ familyinfo: { ...familyRecord(account, header), password: account.password } })
  }),

  wechatLogin: needs('openid', ({ data, header }) => {
    // Accounts without an `openId` are passed over, so that an empty one in the request can't
    // match them.
    const account = accounts.find(({ openId }) => openId && openId === data.openid)
    if (!account) return refuse('该微信未绑定手机号码', { status: 0 })
    account.signedIn = true
    const firstPasswordWanted = account.password ? {} : { password: '' }
    return okByCode({ familyinfo: { ...familyRecord(account, header), ...firstPasswordWanted } })
  }),

  reqUserWxloginbind: needs('phone openId code', ({ data }) => {
    const account = accountByPhone(String(data.phone))
    if (!account) return unknown({ code: 202 })
    try {
      takeCode(account.phone, data.code)
    } catch (refusal) {
      // Whatever `takeCode` throws becomes the returned answer, with its `code` replaced by 203.
      return { ...(refusal as Data), code: 203 }
    }
    // One `openId` belongs to one account at most. `wechatLogin` takes the first match, so a
    // leftover elsewhere could sign in the wrong account.
    for (const other of accounts) if (other.openId === data.openId) other.openId = ''
    account.openId = String(data.openId)
    return ok('')
  }),

  /** For a registration the number must be new, for a forgotten password it must be known. */
  sendRegCode: needs('phone type', ({ data }) => {
    const phone = String(data.phone)
    const isKnown = Boolean(accountByPhone(phone))
    if (data.type === 'reg')
      return isKnown ? okByCode({ flag: '0' }, { message: '该手机号码已注册' }) : sendCode(phone)
    return isKnown ? sendCode(phone) : okByCode({ flag: '0' }, { message: '该手机号码未注册' })
  }),

  family_register: needs('phone password verifyCode', ({ data }) => {
    const phone = String(data.phone)
    if (accountByPhone(phone)) return refuse('该手机号码已注册')
    // Checked before the code is taken, so a password of the wrong length is refused without
    // `takeCode` having run.
    const password = newPassword(data)
    takeCode(phone, data.verifyCode)
    // Not by their number: accounts that were logged off leave gaps.
    accounts.push(newAccount({ id: `family-${Date.now()}`, phone, password }))
    return okByCode('')
  }),

  forgetPwd: needs('phone password verifyCode', ({ data }) => {
    const account = accountByPhone(String(data.phone))
    if (!account) return unknown()
    const password = newPassword(data)
    takeCode(account.phone, data.verifyCode)
    // A reset also ends a running lock and clears the failed tries, so the new password works at
    // once.
    Object.assign(account, { password, wrongPasswords: 0, lockedUntil: 0 })
    return okByCode('')
  }),

  /** Gives an account its first password, which counts from then on; a later one is changed with a code or the old one. */
  setFirstPassword: needs('id password', ({ data, caller }) => {
    if (data.id !== caller.id) return refuse('无权修改该账号')
    if (caller.password && caller.password !== data.password) return refuse('该账号已设置登录密码')
    // `newPassword` throws before anything is assigned, so a refused length leaves the account as
    // it was.
    Object.assign(caller, { password: newPassword(data), signedIn: false })
    return ok('')
  }),
})
