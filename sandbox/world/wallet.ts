import { timeText } from '../server/clock'
import { needs, ok, operations } from '../server/operations'
import { state } from '../server/state'
import type { Account } from './people'

/** "deposit" is free to be used, "frozen" is held by a booking; moving money between them takes two entries. */
export type Purse = 'video' | 'voice' | 'letter' | 'deposit' | 'frozen'

interface Entry {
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

/** Every movement of money of every account. Balances are nothing but sums of it. */
export const ledger = state<Entry[]>('ledger', () => [])

/** Writes a movement of money, in yuan, into the ledger. */
export function move(account: Account, purse: Purse, yuan: number, title: string, about = '') {
  const id = `money-${ledger.length + 1}`
  ledger.unshift({
    id,
    account: account.id,
    purse,
    cents: Math.round(yuan * 100),
    title,
    about,
    time: timeText(),
  })
}

/** What an account has in some of its purses, in yuan. */
export function balance(account: Account, ...purses: Purse[]) {
  const own = ledger.filter((one) => one.account === account.id && purses.includes(one.purse))
  return own.reduce((sum, one) => sum + one.cents, 0) / 100
}

export default operations({
  getBalance: needs('id', ({ caller }) =>
    ok({
      balance: balance(caller, 'video', 'voice', 'letter'),
      extraBalance: 0,
      videoBalance: balance(caller, 'video'),
      voiceBalance: balance(caller, 'voice'),
      letterBalance: balance(caller, 'letter'),
      videoDepositBalance: balance(caller, 'deposit', 'frozen'),
    }),
  ),
})
