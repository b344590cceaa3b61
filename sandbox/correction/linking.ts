/*
 * Links the caller to one office at a time. A code is sent to the phone first; linking then checks
 * the office and the person, takes the code and moves the caller, which replaces the former
 * office.
 */
import { needs, ok, okByCode, operations, refuse } from '../server/operations'
import { rollCall } from '../world/links'
import { accountByPhone } from '../world/people'
import { sendCode, takeCode } from '../world/sms'
import { unit } from '../world/units'
import { moveTo, officeOf } from './offices'

export default operations({
  send_sms_code: needs('phone busCode template=', ({ data }) => {
    const phone = String(data.phone)
    return accountByPhone(phone) ? sendCode(phone) : ok('', { status: 0, message: '该手机号未注册' })
  }),

  get_my_bind: ({ caller }) => {
    const office = officeOf(caller)
    return okByCode({ data: office ? [{ name: office.name, SYOU_FK: office.syoufk }] : [] })
  },

  user_bind_syou: needs('syoufk phone smsCode= bindType= type busCode', ({ data, caller }) => {
    const chosen = unit(data.syoufk)
    if (!chosen.services.includes(rollCall)) return refuse('该单位未开通社矫服务')
    if (officeOf(caller)?.syoufk === chosen.syoufk) return refuse('您已关联该单位')
    if (!caller.idcard || !chosen.knowsEverybody) return refuse('此单位无关联人员')
    // Goes by the caller's own phone, not the one in the request. It must stand before moveTo, so
    // that a wrong code leaves the link as it was.
    takeCode(caller.phone, data.smsCode)
    moveTo(caller, chosen)
    return ok('', { message: '关联成功' })
  }),
})
