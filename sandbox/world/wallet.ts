import { isAmount } from '../../src/core/format/amounts'
import { timeText } from '../server/clock'
import { needs, okByCode, operations, refuse } from '../server/operations'
import { state } from '../server/state'
import type { Account } from './people'

/** What a family tops up, spends and withdraws. */
export const walletNames = { video: '视讯账户', voice: '语音账户', letter: '信件账户' }
export type WalletPurse = keyof typeof walletNames
export const walletPurses = Object.keys(walletNames) as WalletPurse[]

/**
 * Every yuan lies in one of these. "deposit" is free to be used and "frozen" is held by a booking; "withdrawing" and
 * "refunding" are on their way out of the wallet and of the deposit; "referral" is earned and not yet moved.
 */
export type Purse = WalletPurse | 'deposit' | 'frozen' | 'withdrawing' | 'refunding' | 'referral'

export interface Entry {
  id: string
  account: string
  purse: Purse
  /** Hundredths of a yuan, so that sums are exact; below zero when money leaves. */
  cents: number
  /** What it was for, as the bills say it. */
  title: string
  /** The id of the order, call or booking behind it. */
  about: string
  time: string
}

/** Every movement of money of every account, the newest first. Balances are nothing but sums of it. */
export const ledger = state<Entry[]>('ledger', () => [])

export const centsOf = (yuan: number) => Math.round(yuan * 100)

export const entriesOf = (account: Account, ...purses: Purse[]) =>
  ledger.filter((one) => one.account === account.id && purses.includes(one.purse))

/** What an account has in some of its purses, in yuan. */
export const balance = (account: Account, ...purses: Purse[]) =>
  entriesOf(account, ...purses).reduce((sum, one) => sum + one.cents, 0) / 100

function write(account: Account, purse: Purse, yuan: number, title: string, about: string) {
  const id = `money-${ledger.length + 1}`
  ledger.unshift({ id, account: account.id, purse, cents: centsOf(yuan), title, about, time: timeText() })
}

/** Money comes in, or, below zero, leaves. More than the purse holds is refused. */
export function move(account: Account, purse: Purse, yuan: number, title: string, about = '') {
  if (yuan < 0 && balance(account, purse) < -yuan) throw refuse('账户余额不足', { code: 200 })
  write(account, purse, yuan, title, about)
}

/** From one purse into another: both entries are written, or neither. */
export function shift(account: Account, from: Purse, to: Purse, yuan: number, title: string, about = '') {
  move(account, from, -yuan, title, about)
  move(account, to, yuan, title, about)
}

/** A call has been held whatever there is: it alone takes a purse below zero. */
export const charge = (account: Account, purse: Purse, yuan: number, title: string, call: string) =>
  write(account, purse, -yuan, title, call)

/** An amount that a request names: above zero, and in whole cents. */
export function amountOf(sent: unknown) {
  if (!isAmount(String(sent)) || !Number(sent)) throw refuse('金额不正确', { code: 200 })
  return Number(sent)
}

/** The purse that a request calls "VIDEO", "VOICE" or "LETTER". */
export function walletPurse(code: unknown) {
  const purse = walletPurses.find((one) => one.toUpperCase() === code)
  if (!purse) throw refuse('账户类型不正确')
  return purse
}

export const walletOf = (account: Account) => ({
  balance: balance(account, ...walletPurses),
  videoBalance: balance(account, 'video'),
  voiceBalance: balance(account, 'voice'),
  letterBalance: balance(account, 'letter'),
})

export default operations({
  getBalance: needs('id', ({ caller }) =>
    okByCode({
      ...walletOf(caller),
      extraBalance: 0,
      account: balance(caller, 'withdrawing'),
      videoDepositBalance: balance(caller, 'deposit', 'frozen'),
      freezeDepositBalance: balance(caller, 'frozen'),
      videoDepositAccount: balance(caller, 'refunding'),
    }),
  ),
})
