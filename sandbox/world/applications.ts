import type { FamilyVerifyRow } from '../../src/core/server/records'
import { state } from '../server/state'
import type { Account } from './people'
import { unit } from './units'

/** What families have sent in to be accepted by a unit, the newest first. */
export const applications = state<FamilyVerifyRow[]>('applications', () => [])

/** Whether a unit's family phone is open to this account: its applications there come before what holds for everybody. */
export function isopenFor(account: Account | undefined, syoufk: string) {
  const has = (state: string) =>
    applications.some((one) => one.creuser === account?.id && one.syoufk === syoufk && one.result === state)
  return (['Y', 'W'] as const).find(has) ?? unit(syoufk).isopen
}
