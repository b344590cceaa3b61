import { fenOf, isAmount } from '@/core/format'
import { cannotTell, sendOnce, withEarlier } from '@/core/sending'
import { askResult, endpointTable } from '@/core/server'
import { store } from '@/core/store'
import type { Problem } from '@/ui'
import { balanceOf, type SubAccount, type SubBalances, walletBalances } from '../balances'

/** Where money can go from each account. */
export const rangeObj: Record<SubAccount, readonly SubAccount[]> = {
  VIDEO: ['LETTER', 'VOICE'],
  VOICE: ['LETTER', 'VIDEO'],
  LETTER: ['VOICE', 'VIDEO'],
}

export const transferProblems = (into: SubAccount | '', amount: string, outBalance: number): Problem[] => [
  [!into, '请选择转入账户'],
  [!amount, '请选择转入金额'],
  [!isAmount(amount) || !Number(amount), '请输入正确的金额'],
  [Number(amount) > outBalance, '转入金额不能大于转出账户余额'],
]

interface Transfer {
  outAccount: SubAccount
  intoAccount: SubAccount
  /** The amount, as typed. */
  balance: string
}

interface Noted {
  before: SubBalances
  /** On the phone's own clock, since replies correct the server's. */
  begun: number
}

/** Made since the app was started. What they have moved proves no earlier one, which nobody looks for after a restart. */
const madeTransfers: (Transfer & { begun: number; family?: string })[] = []

const movedBy = ({ outAccount, intoAccount, balance }: Transfer, account: SubAccount) =>
  ({ [outAccount]: -fenOf(balance), [intoAccount]: fenOf(balance) })[account] ?? 0

/** The server keeps no record of a transfer that could be asked for: only the two balances tell of it. */
export const accountTransfers = sendOnce<Transfer, { id: string }, Noted>({
  name: 'sentAccountTransfer',
  noteBefore: async () => ({ before: await walletBalances(), begun: Date.now() }),

  async send({ outAccount, intoAccount, balance }) {
    await askResult(endpointTable.balanceTransfer, { outAccount, intoAccount, balance })
    return { id: 'answered' }
  },

  async find({ outAccount, intoAccount, balance, before, begun, at, repeats }) {
    const now = await walletBalances()
    const later = madeTransfers.filter((one) => one.family === store.familyinfo.id && one.begun > begun)
    const grown = (account: SubAccount) =>
      later.reduce(
        (fen, one) => fen - movedBy(one, account),
        fenOf(balanceOf(now, account)) - fenOf(balanceOf(before, account)),
      )
    // Not to the cent: a call may have been charged meanwhile, or a top-up have come.
    const hasLeft = -grown(outAccount) >= fenOf(balance)
    const hasArrived = grown(intoAccount) >= fenOf(balance)
    // One of another sum that was refused before it may have come late.
    const isEarlier = withEarlier(repeats)
      .filter((one) => fenOf(one.balance) !== fenOf(balance))
      .some((one) => [outAccount, intoAccount].every((account) => movedBy(one, account) === grown(account)))
    const isAnotherOpen = ![undefined, at].includes(accountTransfers.unclear()?.at)
    // That one, or another phone that has paid from either account, may be what the balances tell of.
    if (isAnotherOpen || (hasLeft && !hasArrived)) throw cannotTell
    return hasLeft && !isEarlier ? [{ id: String(at) }] : []
  },

  idOf: ({ id }) => id,
  forget: (sent) => void madeTransfers.push({ ...sent, family: store.familyinfo.id }),
})
