/*
 * Describes the four tabs of the money records: how each asks its service for a page of one year,
 * and how it turns what comes back into a `MoneyRow`. The services differ in paths, field names
 * and status codes, and these differences end here, so that the list can show every tab alike. The
 * page count comes from the total number of rows by way of `pageOf`, directly or through
 * `counted`.
 */
import { numFilter } from '@/core/format'
import { openPage } from '@/core/pages'
import {
  accepted,
  api,
  askServer,
  endpointTable,
  type Received,
  type Reply,
  rowsOf,
  unrefused,
} from '@/core/server'
import { store } from '@/core/store'
import type { ListPage } from '@/core/use'
import { type CostInfo, discountOf } from '@/features/money/wallet'
import { type WithdrawalRecord, wordsOfWithdrawal } from '@/features/money/withdrawal'
import { billStates, billTypes } from '@/features/phone/callBills'
import { paymentStates, type TopUpRecord } from '@/features/phone/phoneRecords'

/** A movement of money, as its row shows it. */
interface MoneyRow {
  /** Of a call. */
  type?: number
  title?: string
  /** Below the title. */
  lines: (string | null | undefined)[]
  /**
   * The amount as finished text, with its unit '元'.
   */
  figure: string
  state?: string
  /** Of the state, by its name in the theme. */
  colour?: string
  /** Across the whole row; a `reason` is called so. */
  note?: { text?: string; isReason: boolean }
  /**
   * Missing where a row has no page of its own, as with withdrawals.
   */
  open?: () => unknown
}

interface MoneyTab {
  title: string
  /**
   * `pageNo` and `year` come from the list and the chosen year; the page count in the answer
   * covers that whole year's rows.
   */
  find(pageNo: number, year: number): Promise<ListPage<MoneyRow>>
}

/**
 * Both sent with each request and used to work out the page count, so the two cannot drift apart.
 */
const pageSize = 15

/**
 * Rounds up so that a last, partly filled page counts: 31 rows at 15 a page make 3 pages. A
 * missing total makes 0 pages.
 */
const pageOf = <Row>(rows: Row[] | null, total: number | undefined, rowOf: (row: Row) => MoneyRow) => ({
  rows: rowsOf(rows).map(rowOf),
  pageCount: Math.ceil((total ?? 0) / pageSize),
})

/** These services tell the number of rows beside them. */
const counted = <Row>({ result, page }: Reply<Row[]>, rowOf: (row: Received<Row>) => MoneyRow) =>
  pageOf(result, page?.total, rowOf)

/**
 * Top-ups and bills share this request; `startTime` takes the bare year here, as a number.
 */
const ofPhone = async <Row>(endpoint: string, current: number, startTime: number) =>
  unrefused(
    await askServer<Row[]>(endpoint, { current, size: pageSize, startTime }, { by: 'http2', method: 'GET' }),
  )

const inYuan = (amount?: number | string) => `${numFilter(amount)}元`

const remittances: MoneyTab = {
  title: '预存记录',
  async find(pageNo, year) {
    // This service wants the year as text, and puts rows and total together inside `result`, so
    // `counted` does not fit it.
    const { result } = await api.remit.get_record({ pageNo, pageSize, startTime: String(year) })
    return pageOf(result?.data, result?.count, ({ id, syou, recordtime, money, status }) => ({
      title: '预存金额',
      lines: [syou, recordtime],
      figure: inYuan(money),
      state: paymentStates[Number(status)],
      open: () => openPage('pages/aiphone/payfor_detail', { id }),
    }))
  },
}

const refunded = 6

const topUps: MoneyTab = {
  title: '充值记录',
  find: async (pageNo, year) =>
    counted(await ofPhone<TopUpRecord>(endpointTable.getPaycheckrq, pageNo, year), (topUp) => ({
      title: '充值',
      lines: [topUp.createTm],
      figure: inYuan(topUp.actual),
      state: paymentStates[Number(topUp.status)],
      colour: topUp.status === refunded ? 'red' : undefined,
      open: () => openPage('pages/aiphone/paycheck_detail', { id: topUp.id }),
    })),
}

/**
 * By the letter in a withdrawal's `status`. The entry is spread into the row; an unknown letter
 * spreads undefined, which leaves the row without state and colour but does no harm.
 */
const withdrawalStates: Record<string, Pick<MoneyRow, 'state' | 'colour'>> = {
  W: { state: '未审批', colour: 'warm-text' },
  Y: { state: '提现中', colour: 'green' },
  N: { state: '不通过', colour: 'red' },
  Q: { state: '已取消', colour: 'text' },
  A: { state: '已到账', colour: 'blue' },
  O: { state: '已过期', colour: 'text-faint' },
  F: { state: '提现失败', colour: 'red' },
}

const withdrawals: MoneyTab = {
  title: '提现记录',
  // `startTime` is the year that `find` is given, named so that it can go into the request as it
  // is.
  async find(pageNo, startTime) {
    const wish = { startTm: '', endTm: '', pageNo, pageSize, userId: store.familyinfo.id, startTime }
    const reply = await askServer<WithdrawalRecord[]>(endpointTable.getWalletRecord, wish, {
      by: 'httpbd',
    })
    return counted(accepted(reply), (withdrawal) => {
      // Title and amount depend on the withdrawal itself, and `hasReason` decides whether its note
      // is introduced as a reason.
      const { title, figure, hasReason } = wordsOfWithdrawal(withdrawal)
      return {
        title,
        lines: [withdrawal.commitTime],
        figure: `${figure}元`,
        ...withdrawalStates[withdrawal.status],
        note: { text: withdrawal.note, isReason: hasReason },
      }
    })
  },
}

/**
 * `CostInfo` is what `discountOf` needs; the row adds the id for the detail page and the length of
 * the call.
 */
type ListedBill = CostInfo & { id: string; callLenFormat?: string }

const bills: MoneyTab = {
  title: '账单记录',
  // A bill without a type is read as type 0, but one without a `payStatus` is looked up under -1,
  // so that it is not mistaken for status 0. The start time is cut to its first ten characters,
  // the date. Status 0 is shown in red whether it comes as a number or as text.
  find: async (pageNo, year) =>
    counted(await ofPhone<ListedBill>(endpointTable.billList, pageNo, year), (bill) => ({
      type: bill.type,
      title: '消费金额',
      lines: [
        billTypes[bill.type ?? 0],
        bill.alias,
        `${bill.startTm?.slice(0, 10) ?? ''} ${bill.callLenFormat ?? ''}`,
      ],
      figure: inYuan(bill.consumeAcount),
      state: billStates[bill.payStatus ?? -1],
      colour: String(bill.payStatus) === '0' ? 'red' : undefined,
      // The discount is worked out from the listed bill and handed on along with the id.
      open: () => openPage('pages/aiphone/bill_detail', { id: bill.id, discount: discountOf(bill) }),
    })),
}

/** In the order in which the page's `type` counts them. */
export const moneyTabs = [remittances, topUps, withdrawals, bills]
