import { numFilter } from '@/core/format'
import { askResult, endpointTable } from '@/core/server'
import { askPage } from '@/core/use'

/** A line of the wallet's or the deposit's bills. */
export interface Bill {
  billId: string
  billName: string
  /** 1 is an expense. */
  billType: number | string
  /** Yuan, without a sign. */
  actualAmount: number
  createTime?: string
  payTime?: string
}

export const isExpense = ({ billType }: Bill) => String(billType) === '1'

export const walletBills = (pageNo: number, year: number) =>
  askPage<Bill>(endpointTable.inOutDetail, { pageNo, pageSize: '10', startTime: year })

export const depositBills = (pageNo: number) =>
  askPage<Bill>(endpointTable.queryDepositBill, { page: { pageNo, pageSize: '10' }, data: {} })

/** From last year down to the first with bills. */
export const earlierYears = (thisYear: number) =>
  Array.from({ length: thisYear - 2020 }, (_, back) => thisYear - 1 - back)

interface BillItem {
  billKey: string
  billValue: number | string | null
}

/** Lengths come in seconds, and every other number is money. */
function billFact({ billKey: label, billValue: value }: BillItem) {
  if (label.includes('时长')) {
    const seconds = Number(value)
    return { label, value: `${Math.trunc(seconds / 60)}分${seconds % 60}秒`, isAlert: true }
  }
  return typeof value === 'number' ? { label, value: numFilter(value), isAlert: true } : { label, value }
}

export async function billFacts(billId: string) {
  const result = await askResult<BillItem[] | null>(endpointTable.inOutDetailPer, { billId })
  return result?.length ? result.map(billFact) : undefined
}
