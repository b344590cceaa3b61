/*
 * Keeps the commissions that partners earn and answers for their income. `earn` records a
 * commission and, if it is settled, credits the `referral` purse; the totals are summed from the
 * records, while balance and history come from the ledger. `referralTransfer` moves money from
 * that purse to the `video` purse, unless the panel has switched transfers off.
 */
import { timeText } from '../../server/clock'
import { type Data, needs, okByCode, operations, page, refuse } from '../../server/operations'
import { panelAction } from '../../server/panelAction'
import { state } from '../../server/state'
import type { Account } from '../../world/people'
import { amountOf, balance, centsOf, entriesOf, move, shift } from '../../world/wallet'

/** What one order of an invited family has earned. */
interface Commission {
  account: string
  /** 1 a letter, 2 a postcard. */
  type: 1 | 2
  supplyName: string
  orderId: string
  orderTime: string
  actuallyAmount: number
  commissionAmount: number
  settleStatus: 'Y' | 'N'
  deductStatus: 'Y' | 'N'
}

/** The newest first. */
const commissions = state<Commission[]>('commissions', () => [])
export const commissionsOf = ({ id }: Account) => commissions.filter(({ account }) => account === id)

const share = 0.1

/** Only a commission that is settled, and not deducted again, is money. */
export function earn(account: Account, supplyName: string, paid: number, own: Partial<Commission> = {}) {
  // The order id joins the digits of the time with a running number of ten digits, so two
  // commissions within one second still differ. `own` is spread last and so overrides the
  // defaults: 125 yuan paid give 12.50 of commission unless it says otherwise.
  const commission: Commission = {
    account: account.id,
    type: 1,
    supplyName,
    orderId: timeText().replace(/\D/g, '') + String(commissions.length + 1).padStart(10, '0'),
    orderTime: timeText(),
    actuallyAmount: paid,
    commissionAmount: centsOf(paid * share) / 100,
    settleStatus: 'N',
    deductStatus: 'N',
    ...own,
  }
  commissions.unshift(commission)
  // The ledger is touched only here. A commission recorded as unsettled shows up in the estimates
  // but adds nothing to the purse.
  if (isSettled(commission))
    move(account, 'referral', commission.commissionAmount, '收益结算', commission.orderId)
}

const isSettled = ({ settleStatus, deductStatus }: Commission) => settleStatus === 'Y' && deductStatus === 'N'

/**
 * Adds whole cents and divides once at the end, so 0.1 and 0.2 give 0.3 without a floating point
 * remainder.
 */
export const sumOf = (rows: Commission[], field: 'actuallyAmount' | 'commissionAmount') =>
  rows.reduce((sum, row) => sum + centsOf(row[field]), 0) / 100

const asked = (account: Account, { startPayTime, endPayTime }: Data) =>
  commissionsOf(account).filter(({ orderTime }) => {
    // Days compare correctly as text because year, month and day stand in that order. An empty end
    // is replaced by the row's own day and so sets no limit; an empty start lies before every day.
    const day = orderTime.slice(0, 10)
    return day >= startPayTime && day <= (endPayTime || day)
  })

const transfers = state('referralTransfers', () => ({ isOpen: true }))
const leastTransfer = 1

export default operations({
  // The balance drops when money is transferred out, while the total is summed from settled
  // commissions and keeps what has already left the purse.
  getMyPartner: ({ caller }) =>
    okByCode([
      {
        emailBalance: balance(caller, 'referral'),
        emailBalanceTotal: sumOf(commissionsOf(caller).filter(isSettled), 'commissionAmount'),
      },
    ]),

  getMyCommissionTotal: needs('startPayTime= endPayTime=', ({ caller, data }) => {
    const rows = asked(caller, data)
    return okByCode({
      count: rows.length,
      actuallyAmount: sumOf(rows, 'actuallyAmount'),
      estimateCommissionAmount: sumOf(rows, 'commissionAmount'),
      settleCommissionAmount: sumOf(rows.filter(isSettled), 'commissionAmount'),
    })
  }),

  getMyCommissionDetail: needs('startPayTime= endPayTime= pageNo pageSize', ({ caller, data }) =>
    okByCode({ ...page(asked(caller, data), data), pageNo: data.pageNo }),
  ),

  getCommissionSettleAndBalanceTransfer: ({ caller }) =>
    okByCode(
      entriesOf(caller, 'referral').map(({ cents, time }) => ({
        type: cents > 0 ? 1 : 2,
        amount: Math.abs(cents) / 100,
        cretime: time,
      })),
    ),

  getTransferSet: needs('type status', () =>
    okByCode(transfers.isOpen ? { amount: leastTransfer, tips: `每次最少转出${leastTransfer}元` } : null),
  ),

  referralTransfer: needs('type amount', ({ caller, data }) => {
    // The amount goes through `amountOf` before it is compared, so the minimum is tested on the
    // same value that is moved.
    const amount = amountOf(data.amount)
    if (!transfers.isOpen) return refuse('系统维护中', { code: 200 })
    if (amount < leastTransfer) return refuse(`每次最少转出${leastTransfer}元`, { code: 200 })
    shift(caller, 'referral', 'video', amount, '邀请收益转入')
    return okByCode('')
  }),
})

panelAction('收益转出维护', () => {
  transfers.isOpen = !transfers.isOpen
  return transfers.isOpen ? '收益可以转出了' : '收益转出正在维护'
})
