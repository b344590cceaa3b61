import { toDate } from '@/core/format'
import { askResult, endpointTable, numbered, rowsOf, serverToday } from '@/core/server'
import { askPage } from '@/core/use'
import { moneyText, sumsOf } from '@/features/money/wallet'
import { dayText } from '@/ui'

/** What can be moved into the wallet, and all that was ever settled. */
export async function getMyPartner() {
  const [own] = rowsOf(
    await askResult<{ emailBalance?: number; emailBalanceTotal?: number }[]>(endpointTable.getMyPartner),
  )
  return sumsOf(own, 'emailBalance', 'emailBalanceTotal')
}

/** Both days are included; an empty one sets no limit. */
export type DayRange = Record<'startPayTime' | 'endPayTime', string>

export const periods = ['今日', '昨日', '本月', '上月']

/** The days of one of the `periods`, as the server counts them. */
export function rangeOf(period: number, today = serverToday()): DayRange {
  const date = toDate(today)
  const at = (months: number, day: number) =>
    dayText(new Date(date.getFullYear(), date.getMonth() + months, day))
  const yesterday = at(0, date.getDate() - 1)
  const [startPayTime = today, endPayTime = today] =
    [[], [yesterday, yesterday], [at(0, 1), at(1, 0)], [at(-1, 1), at(0, 0)]][period] ?? []
  return { startPayTime, endPayTime }
}

export interface Totals {
  count: number
  estimateCommissionAmount: number
  /** What the orders cost. */
  actuallyAmount: number
  settleCommissionAmount: number
}

const anyState = { settleStatus: '', deductStatus: '' }

export async function totalsOf(period: number): Promise<Totals> {
  const wish = { ...anyState, ...rangeOf(period), pageNo: '', pageSize: '' }
  const totals = await askResult<Partial<Totals> | null>(endpointTable.getMyCommissionTotal, wish)
  return sumsOf(totals, 'count', 'estimateCommissionAmount', 'actuallyAmount', 'settleCommissionAmount')
}

/** The three columns of a period or of one order; what stands in the first differs. */
export const incomeFigures = (
  first: { label: string; value: string | number },
  earned?: number,
  paid?: number,
) => [first, { label: '预估收益', value: moneyText(earned) }, { label: '订单金额', value: moneyText(paid) }]

/** What one order of an invited family has earned. */
export interface Commission {
  /** 1 a letter, 2 a postcard. */
  type: number
  supplyName: string
  orderId: string | number
  orderTime: string
  actuallyAmount: number
  commissionAmount: number
  settleStatus: string
  deductStatus: string
}

export const commissionPage = (range: DayRange, pageNo: number, pageSize: number) =>
  askPage<Commission>(endpointTable.getMyCommissionDetail, {
    ...anyState,
    ...range,
    desc: true,
    rank: 'CRETIME',
    pageNo,
    pageSize,
  })

/** The order is somebody else's. */
export const maskedOrder = ({ orderId }: Pick<Commission, 'orderId'>) =>
  String(orderId).replace(/^(.{0,4}).{0,18}/, '$1****')

export const commissionState = ({
  deductStatus,
  settleStatus,
}: Pick<Commission, 'deductStatus' | 'settleStatus'>) =>
  deductStatus === 'Y' ? '已扣除' : { Y: '已结算', N: '待结算' }[settleStatus]

/** 1 commission that was settled, 2 income that was moved into the wallet. */
interface Settlement {
  type: number
  amount: number
  cretime: string
}

export const settlements = async () =>
  rowsOf(await askResult<Settlement[]>(endpointTable.getCommissionSettleAndBalanceTransfer)).map(
    numbered('type'),
  )
