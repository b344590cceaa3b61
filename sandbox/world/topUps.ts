import { timeText } from '../server/clock'
import { panelAction } from '../server/panelAction'
import { state } from '../server/state'
import type { Account } from './people'
import { move, type WalletPurse, walletNames } from './wallet'

/** Yuan for each account. */
export type Credits = Partial<Record<WalletPurse, number>>

export interface TopUp {
  id: string
  account: string
  credits: Credits
  /** Its face value, and what the family pays for it. */
  amount: number
  actual: number
  /** "1" WeChat, "2" Alipay. */
  rechargeType: string
  /** 2 failed, 3 not paid yet, 4 paid. */
  status: 2 | 3 | 4
  createTm: string
  payTm?: string
}

/** Every top-up of every account, the newest first. */
export const topUps = state<TopUp[]>('topUps', () => [])

export const topUpsOf = (account: Account) => topUps.filter((one) => one.account === account.id)

/** Notes a top-up that is not paid yet. It costs what it credits, unless `own` says otherwise. */
export function noteTopUp(account: Account, credits: Credits, own: Partial<TopUp> = {}) {
  const amount = Object.values(credits).reduce((sum, yuan) => sum + yuan, 0)
  const topUp: TopUp = {
    id: `recharge-${topUps.length + 1}`,
    account: account.id,
    credits,
    amount,
    actual: amount,
    rechargeType: '2',
    status: 3,
    createTm: timeText(),
    ...own,
  }
  topUps.unshift(topUp)
  return topUp
}

export function creditTopUp(account: Account, topUp: TopUp) {
  Object.assign(topUp, { status: 4, payTm: timeText() })
  for (const [purse, yuan] of Object.entries(topUp.credits) as [keyof Credits, number][]) {
    if (yuan) move(account, purse, yuan, `${walletNames[purse]}充值`, topUp.id)
  }
}

/** A top-up that is made and paid at once. */
export const topUp = (account: Account, credits: Credits) => creditTopUp(account, noteTopUp(account, credits))

panelAction('已充值', ({ account }) => {
  if (!account) return '请先登录'
  topUp(account, { video: 50 })
  return `${account.name}的视讯账户已充值50元`
})
