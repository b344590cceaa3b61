/*
 * Keeps the proofs of identity that a family still owes and strikes them off as its answers match.
 * The account holder is checked by name, phone and ID card, the inmate by name and code.
 * requests.ts refuses a withdrawal while `stepsOf` returns anything.
 */
import { needs, okByCode, operations, refuse } from '../../server/operations'
import { state } from '../../server/state'
import { addCodeLists } from '../../world/codes'
import { demoFamily } from '../../world/demoFamily'
import { type Account, inmatesOf } from '../../world/people'

addCodeLists({ WithdrawalTip: ['这是您第一次提现。为了资金安全，请先核对以下信息。'] })

/** By family: what it has yet to prove before it withdraws. "1" is who holds the account, "2" who is inside. */
const openSteps = state<Record<string, string[]>>('withdrawalSteps', () => ({ [demoFamily.id]: ['1', '2'] }))

/**
 * A family without an entry owes nothing.
 */
export const stepsOf = ({ id }: Account) => openSteps[id] ?? []

function pass(account: Account, step: string) {
  // Builds a new list, so passing a step twice changes nothing further.
  openSteps[account.id] = stepsOf(account).filter((one) => one !== step)
  return okByCode('')
}

/**
 * Ignores case and outer spaces, so an ID card ending in `x` matches one stored with `X`.
 */
const isSame = (typed: unknown, known: string) => String(typed).trim().toUpperCase() === known.toUpperCase()

export default operations({
  withdrawalCheck: ({ caller }) => okByCode(stepsOf(caller)),

  checkFamilyInfo: needs('name phone idcard', ({ data, caller }) =>
    (['name', 'phone', 'idcard'] as const).every((field) => isSame(data[field], caller[field]))
      ? pass(caller, '1')
      : refuse('填写的信息与账户信息不一致', { code: 200 }),
  ),

  checkPerInfo: needs('syoufk syouname perinfoname perinfoidcard', ({ data, caller }) =>
    inmatesOf(caller, data.syoufk).some(
      ({ name, code }) => isSame(data.perinfoname, name) && isSame(data.perinfoidcard, code),
    )
      ? pass(caller, '2')
      : refuse('未查询到与您关联的该服刑人员', { code: 200 }),
  ),
})
