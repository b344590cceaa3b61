import { isIdCard } from '../../src/core/format/checks'
import { refuse } from '../server/operations'
import { registry } from '../server/registry'
import { onFirstDay, state } from '../server/state'

export interface Account {
  id: string
  /** With "852" or "853" in front for Hong Kong and Macau. */
  phone: string
  /** Empty for an account that has only ever signed in by code. */
  password: string
  name: string
  /** Empty until the person is real-named. */
  idcard: string
  /** The face photo as Base64. */
  photo: string
  address: string
  /** The bound WeChat account, or an empty text. */
  openId: string
  /** A sign-in without password is still good. */
  signedIn: boolean
  wrongPasswords: number
  /** Milliseconds on the server's clock until which the password is not looked at. */
  lockedUntil: number
  /** The agreements that were ticked, by their type. */
  agreed: string[]
  regid: string
}

export interface Inmate {
  code: string
  name: string
  idcard: string
  syoufk: string
  /** The part of the unit where they live. */
  area: string
}

/** A family member who is registered for an inmate; `account` is empty while that person does not use the app. */
interface Relative {
  id: string
  inmate: string
  account: string
  name: string
  idcard: string
  phone: string
  relation: string
}

/** A new account as a registration leaves it. */
export const newAccount = (own: Partial<Account> & Pick<Account, 'id' | 'phone'>): Account => ({
  password: '',
  name: '',
  idcard: '',
  photo: '',
  address: '',
  openId: '',
  signedIn: false,
  wrongPasswords: 0,
  lockedUntil: 0,
  agreed: [],
  regid: '',
  ...own,
})

export const accounts = state<Account[]>('accounts', () => [])
export const inmates = state<Inmate[]>('inmates', () => [])
export const relatives = state<Relative[]>('relatives', () => [])

/** What each is there for, by its id. */
export const demoAccounts = registry<string>('demo account')

/**
 * An account that is there from the first day, with the password "family2026" unless it names another. `furnish` gives
 * it what it starts with: inmates, links, money. `about` tells the panel what it is good for.
 */
export function demoAccount(
  { about = '', ...own }: Parameters<typeof newAccount>[0] & { about?: string },
  furnish?: (account: Account) => void,
) {
  demoAccounts.add(own.id, about)
  onFirstDay(`account ${own.phone}`, () => {
    const account = newAccount({ password: 'family2026', ...structuredClone(own) })
    accounts.push(account)
    furnish?.(account)
  })
}

export function addInmate(inmate: Inmate) {
  if (inmates.some(({ code }) => code === inmate.code))
    throw new Error(`The inmate "${inmate.code}" is registered twice`)
  inmates.push(inmate)
  return inmate
}

/** An account, or somebody who does not use the app. */
type Person = Pick<Account, 'name' | 'idcard' | 'phone'> & { id?: string }

/** The unit takes somebody onto an inmate's list. That links nobody to the unit: see `links.ts`. */
export function addRelative(
  inmate: Inmate,
  relation: string,
  { id: account = '', name, idcard, phone }: Person,
) {
  const id = `relative-${inmate.code}-${familyOf(inmate).length + 1}`
  relatives.push({ id, inmate: inmate.code, account, name, idcard, phone, relation })
}

/** The inmate whom a family names by number or by identity card. The stand-in believes it: who is not there, is entered. */
export function inmateCalled(syoufk: string, name: string, number = `4400${100_000 + inmates.length}`) {
  const known = inmates.find((one) => one.syoufk === syoufk && [one.code, one.idcard].includes(number))
  if (known) return known
  const idcard = isIdCard(number) ? number : ''
  const isFree = !idcard && inmates.every(({ code }) => code !== number)
  const code = isFree ? number : `4400${100_000 + inmates.length}`
  return addInmate({ code, name, idcard, syoufk, area: '一监区' })
}

export const accountByPhone = (phone: string) => accounts.find((account) => account.phone === phone)

/** For a request that names a family by its id: nobody asks for another one. */
export function mustBe(caller: Account, id: unknown) {
  if (id !== caller.id) throw refuse('无权操作该账号')
}

/** The inmates an account is registered for, everywhere or at one unit. */
export const inmatesOf = (account: Account, syoufk?: string) =>
  inmates.filter(
    (inmate) =>
      (!syoufk || inmate.syoufk === syoufk) &&
      relatives.some((one) => one.inmate === inmate.code && one.account === account.id),
  )

/** Everybody who is registered for an inmate. */
export const familyOf = (inmate: Inmate) => relatives.filter((one) => one.inmate === inmate.code)
