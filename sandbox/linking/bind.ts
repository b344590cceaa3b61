/*
 * Links a family to a unit once its code is accepted. The checks run from the code, through an
 * existing link, to whether the unit knows the family.
 */
import { settings } from '../../src/settings'
import { needs, operations, refuse } from '../server/operations'
import { isLinked, link } from '../world/links'
import { addRelative, inmateCalled, inmatesOf } from '../world/people'
import { codeFits } from '../world/sms'
import { unit, welcome } from '../world/units'

const refused = { linkedAlready: 202, stranger: 203 }

export default operations({
  reqAiphoneBindunit: needs('syoufk code', ({ data: { syoufk, code }, caller }) => {
    const asked = unit(syoufk)
    // Either the code from the settings or one that fits the caller's phone will do.
    if (code !== settings.bindCode && !codeFits(caller.phone, code)) return refuse('验证码错误或已过期')
    if (isLinked(caller, syoufk)) return refuse('该单位已开通', { code: refused.linkedAlready })
    if (!inmatesOf(caller, syoufk).length) {
      // A caller without relatives at the unit gets one made up, provided that the unit knows
      // everybody and the caller has an identity number. A caller named 李… then gets 李平安, entered
      // as a parent.
      if (!asked.knowsEverybody || !caller.idcard)
        return refuse('单位未查询到您的身份信息', { code: refused.stranger })
      addRelative(inmateCalled(syoufk, `${caller.name.slice(0, 1)}平安`), '父母', caller)
    }
    link(caller, syoufk)
    return welcome(asked)
  }),
})
