import { numFilter } from '@/core/format'
import { askResult, endpointTable } from '@/core/server'
import { store } from '@/core/store'

export interface Balances {
  balance: number
  videoBalance: number
  voiceBalance: number
  letterBalance: number
  /** Gifts, which cannot be withdrawn. */
  extraBalance?: number
  /** Below zero when a deposit is owed. */
  videoDepositBalance: number
  /** Being withdrawn. */
  account?: number
  /** Of the deposit: being refunded, and held by bookings. */
  videoDepositAccount?: number
  freezeDepositBalance?: number
}

/** The wallet's accounts by the codes that requests name them with. */
export const subAccounts = {
  VIDEO: { name: '视讯账户', field: 'videoBalance' },
  VOICE: { name: '语音账户', field: 'voiceBalance' },
  LETTER: { name: '信件账户', field: 'letterBalance' },
} as const
export type SubAccount = keyof typeof subAccounts
export type SubBalances = Partial<Pick<Balances, (typeof subAccounts)[SubAccount]['field']>>

export const balanceOf = (balances: SubBalances, account: SubAccount) =>
  Number(balances[subAccounts[account].field] ?? 0)

export const withdrawingText = (balances?: Balances) =>
  Number(balances?.account) ? `提现中 ${numFilter(balances?.account)}` : ''

type Told<Name extends string> = Partial<Record<Name, number | null>>

/** Sums of a reply by their names. For 0 the server may write nothing, or `null`. */
export const sumsOf = <Name extends string>(told: Told<Name> | null | undefined, ...names: Name[]) =>
  Object.fromEntries(names.map((name) => [name, told?.[name] ?? 0])) as Record<Name, number>

/** What the family has for calls and letters, in yuan. */
export async function walletBalances(): Promise<Balances> {
  const url = `${endpointTable.getBalance}?id=${store.familyinfo.id}`
  return sumsOf(
    await askResult<Partial<Balances> | null>(url),
    'balance',
    'videoBalance',
    'voiceBalance',
    'letterBalance',
    'extraBalance',
    'videoDepositBalance',
    'account',
    'videoDepositAccount',
    'freezeDepositBalance',
  )
}

/** An amount that has not arrived must not be read as 0. */
export const moneyText = (amount?: number | string | null) => (amount == null ? '--' : numFilter(amount))
