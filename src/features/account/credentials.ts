import { type Failure, isRefusal, longestDelay } from '@/core/server'
import { store } from '@/core/store'
import { pause } from '@/core/use'
import { familyByPassword } from './session'

export interface Credentials {
  /** The account that they must open, where it matters: another one may have the same password. */
  id?: string
  phone: string
  /** A blank after a sign-in without one. */
  password: string
}

export function storedCredentials(): Credentials {
  const { id, phone = '' } = store.familyinfo
  return { id, phone, password: store.pwd }
}

const areStored = (credentials: Credentials) =>
  JSON.stringify(credentials) === JSON.stringify(storedCredentials())

/** No such account, no password, or another one. A locked account says nothing about its password. */
const refusals = [0, 2, 4, 601]

/** Whether they sign in; nothing when the server has not said. A no counts towards the account's lock. */
export async function credentialsHold({ id, phone, password }: Credentials) {
  if (!password.trim()) return undefined
  try {
    const family = await familyByPassword(phone, password)
    return !id || family.id === id
  } catch (failure) {
    return refusals.includes((failure as Failure).code ?? -1) ? false : undefined
  }
}

/** By the code that refuses a blank: still no password, one by now, no such account any more. */
const blankHolds: Record<string, boolean> = { 2: true, 4: false, 601: false }

/** The same for the blank of an account that had no password at its sign-in. */
const stillHasNone = ({ phone, password }: Credentials) =>
  familyByPassword(phone, password).then(
    () => true,
    ({ code }: Failure) => blankHolds[String(code)],
  )

/** Keeps what the server has changed. Answers false, and keeps nothing, when that sign-in has ended meanwhile. */
export function replaceCredentials(before: Credentials, changed: Partial<Credentials>) {
  if (!areStored(before)) return false
  const { phone, password } = { ...before, ...changed }
  store.familyinfo = { ...store.familyinfo, phone }
  store.familyphone = phone
  store.pwd = store.password = password
  store.areCredentialsOld = false
  return true
}

/** Long, since a question whose answer was lost may have counted as a wrong try. */
const beforeAskingAgain = 5 * 60_000
let inQuestion: Credentials | undefined

/** Finds out whether the stored credentials are old. The server is asked until it has said yes or no, once. */
export async function checkStoredCredentials() {
  const own = storedCredentials()
  const isBlank = !own.password.trim()
  if (isBlank && store.familyinfo.password !== '') return
  if (store.areCredentialsOld || (inQuestion && areStored(inQuestion))) return
  inQuestion = own
  while (areStored(own)) {
    const holds = await (isBlank ? stillHasNone(own) : credentialsHold(own))
    if (holds !== undefined) {
      if (areStored(own)) store.areCredentialsOld = !holds
      break
    }
    await pause(beforeAskingAgain)
  }
  if (inQuestion === own) inQuestion = undefined
}

let delayedCheck = 0

/** For `catch` behind a change of the stored credentials: without an answer they may be old from now on. */
export function doubtCredentials(failure: unknown): never {
  if (!isRefusal(failure)) {
    const before = storedCredentials()
    window.clearTimeout(delayedCheck)
    delayedCheck = window.setTimeout(() => areStored(before) && checkStoredCredentials(), longestDelay)
  }
  throw failure
}
