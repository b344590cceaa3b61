/*
 * Shows the ledger as bills and moves money between a family's own purses. The lists and the
 * detail read the same entries, so a `billId` from either list leads to its detail. Amounts are
 * shown without a sign; the type or the label tells which way the money went.
 */
import { type Data, needs, okByCode, operations, page, refuse } from '../server/operations'
import { panelPages } from '../server/panelPages'
import { callsOf } from '../world/calls'
import {
  amountOf,
  type Entry,
  entriesOf,
  shift,
  walletNames,
  walletPurse,
  walletPurses,
} from '../world/wallet'

/** A line of the ledger as the lists of bills read it. */
export const billOf = ({ id, title, cents, time }: Entry) => ({
  billId: id,
  billName: title,
  billType: cents < 0 ? '1' : '2',
  actualAmount: Math.abs(cents) / 100,
  createTime: time,
  payTime: time,
})

/**
 * The detail also finds deposit entries, whose purse has to be named here besides the wallet's
 * own.
 */
const purseNames: Data = { ...walletNames, deposit: '押金账户' }

panelPages('钱包', { 账户互转: 'pages/myProperty/transfer' })

export default operations({
  balanceTransfer: needs('outAccount intoAccount balance', ({ caller, data }) => {
    const [from, to] = [walletPurse(data.outAccount), walletPurse(data.intoAccount)]
    // Compares the purses after `walletPurse` has resolved them, not the raw names that were sent.
    if (from === to) return refuse('不能转入同一个账户', { code: 200 })
    shift(caller, from, to, amountOf(data.balance), `${walletNames[from]}转入${walletNames[to]}`)
    return okByCode('')
  }),

  inOutDetail: needs('pageNo pageSize startTime', ({ caller, data }) => {
    const ofYear = entriesOf(caller, ...walletPurses).filter(({ time }) => time.startsWith(data.startTime))
    return okByCode(page(ofYear.map(billOf), data))
  }),

  queryDepositBill: needs('page.pageNo page.pageSize', ({ caller, data }) =>
    okByCode(page(entriesOf(caller, 'deposit').map(billOf), data.page)),
  ),

  inOutDetailPer: needs('billId', ({ caller, data }) => {
    const entry = entriesOf(caller, ...walletPurses, 'deposit').find(({ id }) => id === data.billId)
    if (!entry) return refuse('未查询到该账单')
    // An entry that is not about a call finds none, and spreading undefined below adds no row.
    const call = callsOf(caller).find(({ id }) => id === entry.about)
    // The order of the keys is the order of the rows on the page. An entry of -1250 cents appears
    // as 支出金额 12.5.
    const facts = {
      名称: entry.title,
      [entry.cents < 0 ? '支出金额' : '收入金额']: Math.abs(entry.cents) / 100,
      ...(call && { 通话时长: call.callLen }),
      账户: purseNames[entry.purse],
      时间: entry.time,
    }
    return okByCode(Object.entries(facts).map(([billKey, billValue]) => ({ billKey, billValue })))
  }),
})
