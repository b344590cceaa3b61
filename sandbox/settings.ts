/*
 * Changes an account's password and phone number, and takes it through its log-off. `obstacle`
 * decides whether an account may go. It is asked once for the confirmation page and again on
 * applying, after which the id waits in `logOffs` until a review either removes the account or
 * forgets the application. The panel's action empties the purses, which is one of the things a
 * log-off asks for.
 */
import { isPassword } from '../src/core/format/checks'
import { applyForRefund } from './money/deposit/refunds'
import { withdraw } from './money/withdrawal/requests'
import { now, review } from './server/clock'
import { needs, ok, okByCode, operations, refuse } from './server/operations'
import { panelAction } from './server/panelAction'
import { panelPages } from './server/panelPages'
import { state } from './server/state'
import { bookingsOf } from './visits/video/lifecycle'
import { addAgreements } from './world/agreements'
import { addBanners } from './world/banners'
import { owedCall } from './world/calls'
import { leaveCommunity } from './world/community'
import { unlink } from './world/links'
import { type Account, accountByPhone, accounts, inmates, relatives } from './world/people'
import { codeFits, sendCode, takeCode, wasChecked } from './world/sms'
import { balance, walletPurses } from './world/wallet'

panelPages('个人信息', {
  修改姓名: 'pages/myPackage/modify-info/modname',
  身份验证: 'pages/user/register/family-confirm',
})

addAgreements({
  39: `注销前请确认账户余额已提现，没有未完成的订单和预约。
注销后，账号信息和记录将被删除，不能恢复。`,
})

addBanners({
  'new-number': {
    columns: ['appBannerColumn'],
    rank: 40,
    title: '更换手机号',
    leadsTo: '/pages/myPackage/modify-info/mod-phone1',
    wide: { lines: ['换了手机号？'], note: '及时修改，不错过来电', picture: 'done', look: 'dawn' },
  },
})

const visitMinutes = 30

/** Accounts whose log-off is under review. */
const logOffs = state<string[]>('logOffs', () => [])

/**
 * "2025-03-07 08:30" becomes 2025-03-07T08:30:00+08:00, and the visit ends at 09:00. The fixed
 * offset keeps the result the same whatever time zone the machine runs in.
 */
const endOf = (start: string) => Date.parse(`${start.replace(' ', 'T')}:00+08:00`) + visitMinutes * 60_000

/** Why an account cannot be logged off now. */
function obstacle(account: Account) {
  // The checks run in order and the first that applies wins, so an account with both money and a
  // waiting visit hears only of the money. Code 1001 brings its own message, the others are a bare
  // code.
  const told = (message: string) => ({ code: 1001, message })
  if (logOffs.includes(account.id)) return told('您的注销申请正在审核中，请耐心等待')
  if (owedCall(account)) return told('您有一笔通话费还未支付，请支付后再申请注销')
  if (balance(account, ...walletPurses, 'deposit') > 0) return { code: 1002 }
  if (balance(account, 'withdrawing', 'refunding') > 0) return { code: 1003 }
  const visits = bookingsOf(account).filter(({ type }) => type === 'phone')
  if (visits.some(({ status }) => status === 'W')) return { code: 1004 }
  // An approved visit stands in the way until its end, not its start: one that began ten minutes
  // ago still counts.
  const isAhead = visits.some((one) => one.status === 'Y' && endOf(one.appointdate) > now().getTime())
  return isAhead ? { code: 1005 } : undefined
}

function remove(account: Account) {
  // The account must still be in the list: for a missing one `indexOf` gives -1, and `splice`
  // would take the last account instead. The list is changed in place because other modules hold
  // the same array.
  accounts.splice(accounts.indexOf(account), 1)
  unlink(account)
  leaveCommunity(account)
  // The relatives stay as people and only lose their account.
  for (const one of relatives) if (one.account === account.id) one.account = ''
}

const forget = (list: string[], id: string) => void list.splice(list.indexOf(id), 1)

export default operations({
  mod_user_pwd: needs('oldPwd newPwd verifyCode', ({ data, caller }) => {
    const { oldPwd, newPwd, verifyCode } = data
    if (!codeFits(caller.phone, verifyCode)) return refuse('验证码错误或已过期')
    if (oldPwd !== caller.password) return refuse('旧密码错误')
    if (!isPassword(newPwd)) return refuse('密码必须是8-20位字母数字或特殊字符且至少两种')
    // The code is taken after all three checks, so a wrong old password or a weak new one does not
    // get this far.
    takeCode(caller.phone, verifyCode)
    caller.password = newPwd
    return okByCode('')
  }),

  send_update_phone_sms: needs('phone', ({ data }) => {
    const { message } = sendCode(String(data.phone))
    return okByCode({ status: 1 }, { message })
  }),

  /** A change whose reply was lost can be asked for again. */
  update_phone: needs('idCard= phone code', ({ data, caller }) => {
    const phone = String(data.phone)
    // `idCard=` lets an empty value through, so an account whose `idcard` is empty can match with
    // an empty or missing one.
    if ((data.idCard ?? '') !== caller.idcard) return refuse('身份证号与账号不一致')
    if (!wasChecked(caller.phone)) return refuse('请先验证旧手机号码')
    // A number that nobody has falls back to the caller and passes, as does the caller's own. Only
    // another account's number is refused.
    if ((accountByPhone(phone) ?? caller) !== caller) return refuse('该手机号码已被其他账号使用')
    takeCode(phone, data.code)
    caller.phone = phone
    // Relatives keep their own copy of the phone, which would otherwise still show the old number.
    for (const one of relatives) if (one.account === caller.id) one.phone = phone
    return okByCode('', { message: '手机号码修改成功' })
  }),

  reqSelectStatus: ({ caller }) => ok(logOffs.includes(caller.id) ? 'W' : ''),

  reqAccountcancelConfirm: ({ caller }) => ok('', obstacle(caller)),

  reqAccountcancelApply({ caller }) {
    // Things may have changed since the confirmation. An id already in `logOffs` is an obstacle as
    // well, so none gets in twice and `forget` has just one entry to remove.
    if (obstacle(caller)) return refuse('您的账户暂不符合注销条件')
    logOffs.push(caller.id)
    review({
      title: `${caller.name || caller.phone}的注销申请`,
      approve: () => remove(caller),
      refuse: () => forget(logOffs, caller.id),
      // The application no longer waits once its id or its account is gone. The time for the
      // review comes to 14,400 minutes, which is ten days.
      waits: () => logOffs.includes(caller.id) && accounts.includes(caller),
      minutes: 10 * 24 * 60,
    })
    return ok(true)
  },

  phoneVerifyAllSyou: needs('idCard= type', ({ data }) => {
    // The relative's inmate must exist too. Without a `syoufk` in the data any unit will do; with
    // one, it has to be the inmate's.
    const isKnown = relatives.some(
      (one) =>
        one.idcard === data.idCard &&
        inmates.some(({ code, syoufk }) => code === one.inmate && [undefined, syoufk].includes(data.syoufk)),
    )
    return okByCode({ status: isKnown ? '1' : '0' })
  }),
})

panelAction('提现全部余额', ({ account }) => {
  if (!account) return '请先登录'
  for (const purse of walletPurses) {
    if (balance(account, purse) > 0) withdraw(account, purse, balance(account, purse))
  }
  // The deposit is not among `walletPurses` and goes back as a refund, not as a withdrawal.
  if (balance(account, 'deposit') > 0) applyForRefund(account, balance(account, 'deposit'))
  return '提现已提交，三分钟后到账'
})
