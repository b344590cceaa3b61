import { readServerTime } from '../../../src/core/format/dates'
import { decision, now, timeText } from '../../server/clock'
import { needs, ok, okByCode, operations, page, refuse } from '../../server/operations'
import { panelPages } from '../../server/panelPages'
import { state } from '../../server/state'
import { writeMessage } from '../../world/messages'
import { type Account, mustBe } from '../../world/people'
import {
  amountOf,
  balance,
  move,
  shift,
  type WalletPurse,
  walletNames,
  walletOf,
  walletPurse,
  walletPurses,
} from '../../world/wallet'
import { hasAlipay } from './alipay'
import { stepsOf } from './identity'

interface Withdrawal {
  id: string
  accountId: string
  /** Alipay. */
  accountType: '2'
  walletType: string
  amount: number
  commitTime: string
  /** W waits, Y approved, A arrived. N refused, Q cancelled, O expired and F failed have brought the money back. */
  status: 'W' | 'Y' | 'A' | 'N' | 'Q' | 'O' | 'F'
  note: string
}

/** The newest first. */
const withdrawals = state<Withdrawal[]>('withdrawals', () => [])
const withdrawalsOf = ({ id }: Account) => withdrawals.filter(({ accountId }) => accountId === id)

/** Takes the money at once. It arrives after three minutes, unless the panel ends it otherwise. */
export function withdraw(account: Account, purse: WalletPurse, amount: number) {
  const id = `withdrawal-${withdrawals.length + 1}`
  shift(account, purse, 'withdrawing', amount, `${walletNames[purse]}提现`, id)
  const own: Withdrawal = {
    id,
    accountId: account.id,
    accountType: '2',
    walletType: purse.toUpperCase(),
    amount,
    commitTime: timeText(),
    status: 'W',
    note: '',
  }
  withdrawals.unshift(own)

  const bringBack = (status: Withdrawal['status'], note: string) => () => {
    Object.assign(own, { status, note })
    shift(account, 'withdrawing', purse, amount, '提现退回', id)
    writeMessage(account.id, '提现未完成', `您申请提现的${amount}元已退回${walletNames[purse]}。\n${note}`)
  }
  function arrive() {
    own.status = 'A'
    move(account, 'withdrawing', -amount, '提现到账', id)
    writeMessage(account.id, '提现已到账', `${amount}元已转入您的支付宝账户。`)
  }
  const title = `${account.name || account.phone}提现${amount}元`
  decision(title, 2, {
    通过() {
      own.status = 'Y'
      decision(title, 1, { 到账: arrive, 失败: bringBack('F', '支付宝未能入账') })
    },
    拒绝: bringBack('N', '支付宝账号的实名信息与本账户不一致，请重新绑定后再申请'),
    取消: bringBack('Q', '已按您的要求取消'),
    过期: bringBack('O', '超过审批期限'),
  })
}

/** As many as there are accounts, so that all of them can be emptied. */
const totalTimes = 3
const totalDays = 30

/** Only those count whose money has not come back. The period runs from the earliest of them. */
function allowance(account: Account) {
  const ages = withdrawalsOf(account)
    .filter(({ status }) => ['W', 'Y', 'A'].includes(status))
    .map(({ commitTime }) => Math.floor((now().getTime() - readServerTime(commitTime)) / (24 * 3600_000)))
    .filter((days) => days < totalDays)
  const remainTimes = Math.max(0, totalTimes - ages.length)
  return { totalTimes, totalDays, remainTimes, lastDays: Math.max(0, ...ages) }
}

function obstacle(account: Account) {
  if (!hasAlipay(account)) return '请先绑定支付宝账号'
  if (stepsOf(account).length) return '请先完成身份验证'
  if (!allowance(account).remainTimes) return '当前无可提现次数'
  return walletPurses.some((purse) => balance(account, purse) < 0) && '您有待支付的订单'
}

panelPages('提现', {
  提现记录: 'pages/cashOut/record',
  账号验证: 'pages/cashOut/validate',
  带提示的提现: 'pages/cashOut/main_video',
})

export default operations({
  ifAccountSet: () => ok([{ status: 'Y' }]),

  getRemainTime: needs('userId', ({ data, caller }) => {
    mustBe(caller, data.userId)
    return ok({ ...allowance(caller), ...walletOf(caller), serviceCharge: 0 })
  }),

  addWallet: needs('accountType accountId amount walletType', ({ data, caller }) => {
    mustBe(caller, data.accountId)
    const reason = obstacle(caller)
    if (reason) return refuse(reason, { code: 200 })
    withdraw(caller, walletPurse(data.walletType), amountOf(data.amount))
    return okByCode('')
  }),

  /** All between two days, or, with `pageNo`, a page of the year `startTime`. */
  getWalletRecord: needs('userId startTm= endTm=', ({ data, caller }) => {
    mustBe(caller, data.userId)
    const rows = withdrawalsOf(caller).filter(({ commitTime }) => {
      const day = commitTime.slice(0, 10)
      return day.startsWith(data.startTime ?? '') && day >= data.startTm && day <= (data.endTm || day)
    })
    return ok(data.pageNo ? page(rows, data).data : rows, { page: { total: rows.length } })
  }),
})
