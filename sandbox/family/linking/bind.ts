/*
 * Links an account to a unit, through a newer request that brings a code and an older one that
 * relies on an earlier check. Both leave the decision to open, which returns one of three words,
 * and each turns that word into its own form of reply.
 */
import { settings } from '../../../src/settings'
import { needs, okByCode, operations, refuse } from '../../server/operations'
import { isLinked, link } from '../../world/links'
import { type Account, addRelative, inmateCalled, inmatesOf } from '../../world/people'
import { codeFits, wasChecked } from '../../world/sms'
import { unit, welcome } from '../../world/units'

/** Opens the family phone at a unit that knows the family. */
function open(account: Account, syoufk: string) {
  // Asked first, so that a repeated request adds neither a relative nor a second link.
  if (isLinked(account, syoufk)) return 'linkedAlready'
  if (!inmatesOf(account, syoufk).length) {
    if (!unit(syoufk).knowsEverybody || !account.idcard) return 'stranger'
    // A unit that knows everybody gets an inmate for the family, named with the first character of
    // the account's name and 平安. An account without an identity card stays a stranger.
    addRelative(inmateCalled(syoufk, `${account.name.slice(0, 1)}平安`), '父母', account)
  }
  link(account, syoufk)
  return 'linked'
}

const wrongCode = refuse('验证码错误或已过期')

export default operations({
  reqAiphoneBindunit: needs('syoufk code', ({ data: { syoufk, code }, caller }) => {
    // Checked before open, which already changes the links.
    if (code !== settings.bindCode && !codeFits(caller.phone, code)) return wrongCode
    // All three replies are built each time and open then picks one, so none of them may have
    // effects of its own.
    return {
      linked: welcome(unit(syoufk)),
      linkedAlready: refuse('该单位已开通', { code: 202 }),
      stranger: refuse('单位未查询到您的身份信息', { code: 203 }),
    }[open(caller, syoufk)]
  }),

  /** The older service gets no code: that was checked before. */
  verifyFamilyBySyou: needs('phone syoufk', ({ data, caller }) => {
    if (!wasChecked(caller.phone)) return wrongCode
    return okByCode({ status: { linked: '1', linkedAlready: '2', stranger: '0' }[open(caller, data.syoufk)] })
  }),
})
