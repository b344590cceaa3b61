/*
 * Lists a family's calls and top-ups for the older record pages, and shows one top-up in two
 * forms. Each list starts from the caller's own records, keeps those of the asked period, turns
 * them into rows and hands them to `listed`, which cuts out the page. Nothing here changes a
 * record.
 */
import { type Data, needs, ok, okByCode, operations, page, refuse } from '../server/operations'
import { type CallRecord, callsOf } from '../world/calls'
import { linkedInmates } from '../world/links'
import type { Account } from '../world/people'
import { type TopUp, topUpsOf } from '../world/topUps'
import { unit } from '../world/units'

/** The older service pages by `current` and `size`, and tells the length beside the rows. */
function listed<Row>(rows: Row[], { current, size }: Data) {
  // `page` knows other names for the same two values, so they are renamed on the way in and its
  // counts on the way out.
  const { data, count, pageCount } = page(rows, { pageNo: current, pageSize: size })
  return ok(data, { page: { total: count, pages: pageCount } })
}

/** A list is of the month `startTm`, or of the year `startTime`. */
const isAsked = (time: string, { startTm, startTime }: Data) => time.startsWith(startTm || startTime || '')

/**
 * A call of 125 seconds shows as 3 in `callLen`, rounded up, but as 2分5秒 in `callLenFormat`.
 */
const callRow = (account: Account, { id, type, syoufk, startTm, callLen, fee, payStatus }: CallRecord) => ({
  id,
  type,
  consumeAcount: fee,
  videoAmount: fee,
  payStatus,
  alias: unit(syoufk).name,
  name: linkedInmates(account, syoufk)[0]?.name ?? '',
  startTm: startTm.replace(' ', 'T'),
  // Minutes, in a list.
  callLen: Math.ceil(callLen / 60),
  callLenFormat: `${Math.trunc(callLen / 60)}分${callLen % 60}秒`,
})

/**
 * Account and credits stay out of the row. `merOrderId` joins the digits of time and id: a time
 * ending in 09:30:05 and an id with the digit 7 end in 0930050007.
 */
const topUpRow = ({ account: _, credits: __, ...topUp }: TopUp) => ({
  ...topUp,
  rechargeRecordId: topUp.id,
  merOrderId: topUp.createTm.replace(/\D/g, '') + topUp.id.replace(/\D/g, '').padStart(4, '0'),
})

/**
 * Throws for an id that is not among the caller's top-ups, so both details can pass the row
 * straight on.
 */
function ownTopUp(account: Account, id: string) {
  const topUp = topUpsOf(account).find((one) => one.id === id)
  if (!topUp) throw refuse('未查询到该充值记录')
  return topUpRow(topUp)
}

export default operations({
  billListrq: needs('current size', ({ caller, data }) => {
    // Without a `type` in the request the call's own type is compared with itself, so calls of
    // every type pass.
    const isWanted = ({ startTm, type }: CallRecord) =>
      isAsked(startTm, data) && type === Number(data.type ?? type)
    // Filtering comes before paging, so the total counts the asked rows alone.
    return listed(
      callsOf(caller)
        .filter(isWanted)
        .map((call) => callRow(caller, call)),
      data,
    )
  }),

  getPaycheckrq: needs('current size', ({ caller, data }) =>
    listed(
      topUpsOf(caller)
        .filter(({ createTm }) => isAsked(createTm, data))
        .map(topUpRow),
      data,
    ),
  ),

  paycheckDetail_new: needs('id', ({ caller, data }) => okByCode(ownTopUp(caller, data.id))),
  /** The older service answers with the record alone. */
  paycheckDetail: needs('id', ({ caller, data }) => ownTopUp(caller, data.id)),
})
