import { fenOf, isAmount } from '@/core/format'
import { cannotTell, sendOnce } from '@/core/sending'
import { askResult, endpointTable } from '@/core/server'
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

/** The server keeps no record of a transfer that could be asked for: only the two balances tell of it, and how often. */
export const accountTransfers = sendOnce<Transfer, { id?: string }, { before: SubBalances }>({
  name: 'sentAccountTransfer',
  noteBefore: async () => ({ before: await walletBalances() }),

  async send({ outAccount, intoAccount, balance }) {
    await askResult(endpointTable.balanceTransfer, { outAccount, intoAccount, balance })
    return {}
  },

  async find({ outAccount, intoAccount, balance, before }) {
    const now = await walletBalances()
    const grown = (account: SubAccount) => fenOf(balanceOf(now, account)) - fenOf(balanceOf(before, account))
    // Not to the cent: a call may have been charged meanwhile, or a top-up have come.
    const timesLeft = Math.floor(-grown(outAccount) / fenOf(balance))
    const timesArrived = Math.floor(grown(intoAccount) / fenOf(balance))
    // Another phone may have paid from either account.
    if (timesLeft > 0 && timesArrived <= 0) throw cannotTell
    const times = Math.max(0, Math.min(timesLeft, timesArrived))
    return Array.from({ length: times }, (_, nth) => ({ id: [outAccount, intoAccount, balance, nth].join() }))
  },

  idOf: ({ id }) => id,
})
