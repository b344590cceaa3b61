/*
 * Lets a family send money to an inmate within a monthly limit. The app first fetches the inmates
 * with ids made here, then asks for the fee and creates an order; creation checks the ids and the
 * limit again, places the order and notes an unpaid remittance under the same code. Payment marks
 * that record as paid through the `orderKind` callback, and a timer closes both if nobody pays in
 * time.
 */
import { dayText, later, timeText } from '../../server/clock'
import { needs, ok, operations, page, refuse } from '../../server/operations'
import { state } from '../../server/state'
import { orderKind, payDataFor } from '../../world/orders'
import { type Account, familyOf, type Inmate, inmatesOf } from '../../world/people'
import { unit } from '../../world/units'
import { amountOf, centsOf } from '../../world/wallet'

interface Remittance {
  id: string
  /**
   * Links the record to its payment order. `noteRemittance` fills in the record's own id unless
   * the caller passes an order code.
   */
  ordercode: string
  account: string
  /** The code of who gets it. */
  inmate: string
  syou: string
  /** Yuan, without the fee. */
  money: number
  /**
   * Only `paid` counts towards what an inmate has received, and so towards the limit.
   */
  state: 'paid' | 'unpaid' | 'failed' | 'lapsed'
  recordtime: string
}

/** The newest first. The money goes from Alipay to the person inside, and lies in no purse of the family. */
export const remittances = state<Remittance[]>('remittances', () => [])
const remittancesOf = ({ id }: Account) => remittances.filter(({ account }) => account === id)

export function noteRemittance(account: Account, inmate: Inmate, money: number, own: Partial<Remittance>) {
  // The number comes from the length of the list, so ids stay unique only as long as no record is
  // removed.
  const id = `remittance-${remittances.length + 1}`
  const remittance: Remittance = {
    id,
    ordercode: id,
    account: account.id,
    inmate: inmate.code,
    syou: unit(inmate.syoufk).name,
    money,
    state: 'unpaid',
    recordtime: timeText(),
    ...own,
  }
  remittances.unshift(remittance)
  return remittance
}

const orders = orderKind('remittance', ({ code }) => {
  // The record must exist before its order is paid, which is why
  // `reqFamilyinfopayrecordCreateorder` notes it straight after placing the order.
  remittances.find(({ ordercode }) => ordercode === code)!.state = 'paid'
})

/** A record and the list number the states each in their own way. */
const inRecord = { paid: '0', unpaid: '1', failed: '2', lapsed: '3' }
/**
 * The list does not tell failed from lapsed, and it uses numbers where the record uses strings.
 */
const inList = { paid: 4, unpaid: 3, failed: 2, lapsed: 2 }

const monthlyLimit = 1000
const minutesToPay = 30

/** What an inmate has got from anybody, in all or since a day. */
const received = ({ code }: Inmate, since = '') =>
  remittances
    .filter((one) => one.inmate === code && one.state === 'paid' && one.recordtime >= since)
    .reduce((sum, { money }) => sum + centsOf(money), 0) / 100

/**
 * The year and month alone serve as the start: `2024-05-01 08:00:00` sorts after `2024-05`, so the
 * whole month is included. Remittances from all families to this inmate add up, and 700 received
 * leave 300.
 */
const limitOf = (inmate: Inmate) =>
  Math.max(0, centsOf(monthlyLimit - received(inmate, dayText().slice(0, 7))) / 100)

/** 0.6 %, but one yuan at least. */
function chargeOf(amount: number) {
  // In cents: 100 yuan would cost 60, so the minimum of 100 applies and 101 yuan are due. For 500
  // yuan the fee is 300 cents and 503 yuan are due.
  const fee = Math.max(100, centsOf(amount * 0.006))
  return { rate: fee / 100, finalAmount: (centsOf(amount) + fee) / 100 }
}

const idOf = ({ code }: Inmate) => `inmate-${code}`
/**
 * Derived from family and unit rather than stored, so the order can recompute it and compare it
 * with what the app sends back.
 */
const idAtUnit = ({ id }: Account, syoufk: string) => `${id}-at-${syoufk}`

export default operations({
  reqFamilyinfopayrecordSelectperson: needs('syoufk phone', ({ caller, data: { syoufk } }) => {
    const perinfo = inmatesOf(caller, syoufk).map((inmate) => ({
      id: idOf(inmate),
      name: inmate.name,
      code: inmate.code,
      syou: unit(syoufk).name,
      relation: familyOf(inmate).find(({ account }) => account === caller.id)?.relation,
      avatar: '',
      balance: received(inmate),
      amount: limitOf(inmate),
    }))
    if (!perinfo.length) return refuse('此单位无关联人员')
    return ok({ data: { perinfo, familyinfo: { id: idAtUnit(caller, syoufk), syoufk } } })
  }),

  getRemittanceSet: needs('syoufk amount', ({ data, caller: _ }) => ok(chargeOf(amountOf(data.amount)))),

  reqFamilyinfopayrecordCreateorder: needs(
    'familyinfofk perinfofk phone syoufk totalAmount htype',
    ({ caller, data }) => {
      // Searches only the caller's own inmates at this unit, so an id that belongs to another
      // family finds nobody.
      const inmate = inmatesOf(caller, data.syoufk).find((one) => idOf(one) === data.perinfofk)
      if (!inmate || data.familyinfofk !== idAtUnit(caller, data.syoufk)) return refuse('您未关联该人员')
      const money = amountOf(data.totalAmount)
      // The limit applies to what the inmate receives; the fee comes on top and does not use it
      // up.
      if (money > limitOf(inmate)) return refuse('超出汇款限额')

      const { rate, finalAmount } = chargeOf(money)
      const order = orders.place(caller, finalAmount, {})
      const remittance = noteRemittance(caller, inmate, money, { ordercode: order.code })
      function lapse() {
        order.state = 'closed'
        remittance.state = 'lapsed'
      }
      // The condition keeps a paid order from lapsing. `lapse` changes order and remittance
      // together so that their states agree.
      later(minutesToPay, `给${inmate.name}的汇款过期`, lapse, () => order.state === 'unpaid')
      return ok({ hrate: rate, backdata: { errCode: 'SUCCESS', ...payDataFor(order, 'alipay') } })
    },
  ),

  reqFamilyinfopayrecordPayresult: needs('ordercode', ({ caller, data }) =>
    ok({ result: orders.find(caller, data.ordercode).state === 'paid' ? 1 : 0 }),
  ),

  reqFamilyinfopayrecordDetail: needs('id', ({ caller, data }) => {
    const found = remittancesOf(caller).find(({ id }) => id === data.id)
    return ok(found && { ...found, status: inRecord[found.state] })
  }),

  reqFamilyinfopayrecordQueryrecord: needs('pageNo pageSize startTime', ({ caller, data }) => {
    // `startTime` is a prefix of the record's time, so a year such as `2024` selects all of that
    // year.
    const ofYear = remittancesOf(caller).filter(({ recordtime }) => recordtime.startsWith(data.startTime))
    const rows = ofYear.map((one) => ({ ...one, status: inList[one.state] }))
    return ok(page(rows, data))
  }),
})
