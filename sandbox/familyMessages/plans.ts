/*
 * Sells plans that cover letters or videos for some months, and reports how they stand. Buying
 * stores a `Plan` and an order for it; when the order is paid, the callback given to `orderKind`
 * sets the plan's start and end. A plan holds no status of its own: it is worked out from the
 * order, its refund and the end time whenever somebody asks. What was used of it is likewise
 * counted from the messages sent between its start and end.
 */
import { later, timeText } from '../server/clock'
import { needs, ok, operations, page, refuse } from '../server/operations'
import { state } from '../server/state'
import { isLinked } from '../world/links'
import { orderKind, orders, payDataFor } from '../world/orders'
import type { Account } from '../world/people'
import { scene } from '../world/scenes'
import { unit } from '../world/units'
import type { WalletPurse } from '../world/wallet'
import { alipay, minutesToPay, mustAfford, payFrom, payStatusOf } from './charges'
import { usedMessages } from './messages'
import { lastRefund } from './refunds'
import { type Mode, modeNames, openTerms } from './terms'

/** A month or more of letters, or of videos. */
interface Offer {
  id: string
  syoufk: string
  /**
   * 1 for letters, 2 for videos.
   */
  mode: 1 | 2
  months: number
  price: number
  /**
   * Shown beside the price in the offer's row; it plays no part in what is charged.
   */
  original: number
  /** It is shown as a picture. */
  hasPicture?: boolean
}

const at = { syoufk: 'jy-linjiang' }

const offers: Offer[] = [
  { ...at, id: 'letters-1', mode: 1, months: 1, price: 12, original: 15 },
  { ...at, id: 'letters-3', mode: 1, months: 3, price: 30, original: 45 },
  { ...at, id: 'letters-12', mode: 1, months: 12, price: 99, original: 180, hasPicture: true },
  { ...at, id: 'videos-1', mode: 2, months: 1, price: 30, original: 36 },
  { ...at, id: 'videos-3', mode: 2, months: 3, price: 80, original: 108 },
]

export interface Plan {
  id: string
  account: string
  offer: Offer
  /**
   * Times are texts from the year down to the second, so comparing them as strings compares them
   * in time.
   */
  createTm: string
  /** Empty until it is paid. */
  startTm: string
  /**
   * The first moment no longer covered: a message sent exactly then falls outside.
   */
  endTm: string
}

/** The newest first. */
export const plans = state<Plan[]>('messagePlans', () => [])

export const plansOf = ({ id }: Account) => plans.filter(({ account }) => account === id)

/** The same day of a later month, or that month's last. */
function monthsAfter(start: string, months: number) {
  // Read as if it were UTC, since the day may be another one there than in China.
  const end = new Date(`${start.replace(' ', 'T')}Z`)
  const day = end.getUTCDate()
  end.setUTCMonth(end.getUTCMonth() + months)
  // A day the month lacks spills into the next one: 31 January plus a month gives 3 March 2027.
  // Since 3 is not 31, day 0 steps back to 28 February.
  if (end.getUTCDate() !== day) end.setUTCDate(0)
  return end.toISOString().slice(0, 19).replace('T', ' ')
}

interface About {
  plan: string
}

/** A further plan begins where the last one ends. */
const charges = orderKind<About>('messagePlan', ({ about }, account) => {
  const plan = plans.find(({ id }) => id === about.plan)!
  const ends = plansInUse(account, plan.offer.syoufk, plan.offer.mode).map(({ endTm }) => endTm)
  // The latest of now and the ends of plans in use. An empty end sorts first and so changes
  // nothing. A plan frozen by a refund is left out, so a new one does not wait for it.
  plan.startTm = [timeText(), ...ends].sort().at(-1)!
  plan.endTm = monthsAfter(plan.startTm, plan.offer.months)
})

export const planCharge = ({ id }: Plan) =>
  orders.find(({ kind, about }) => kind === 'messagePlan' && (about as About).plan === id)!

/**
 * An unpaid plan has an empty end, which would otherwise sort before now and count as ended.
 */
const hasEnded = ({ endTm }: Plan) => endTm !== '' && endTm <= timeText()

/** "8" for a paid one that has ended. */
function standingOfPlan(plan: Plan) {
  const status = payStatusOf(planCharge(plan))
  return status === '1' && hasEnded(plan) ? '8' : status
}

/** 0 given back, 1 in use, 2 ended, 3 frozen by a refund, 4 never begun. */
function openStatus(plan: Plan) {
  const status = Number(payStatusOf(planCharge(plan)))
  // Asked before the end time, so a plan that was paid back stays 0 after its term, while a frozen
  // one turns into 2.
  if (status === 5) return 0
  if (hasEnded(plan)) return 2
  // A finally refused refund (6) leaves the plan in use. Due, on its way and closed fall through
  // to 4.
  return { 1: 1, 4: 3, 6: 1 }[status] ?? 4
}

/**
 * Holds also for a paid plan whose start still lies ahead, which is how a third plan can queue
 * behind a second.
 */
export const isInUse = (plan: Plan) => openStatus(plan) === 1

export const plansInUse = (account: Account, syoufk: string, mode: Mode) =>
  plansOf(account).filter((plan) => plan.offer.syoufk === syoufk && plan.offer.mode === mode && isInUse(plan))

/**
 * Counted over the whole term, not month by month: 6 letters a month for 3 months are 18.
 */
const timesOf = ({ offer: { syoufk, mode, months } }: Plan) => openTerms(syoufk).perMonth[mode] * months

/** What was sent with a plan. */
const sentWith = (account: Account, { offer, startTm, endTm }: Plan) =>
  usedMessages(account, offer.syoufk, offer.mode).filter(
    ({ sendTime }) => sendTime >= startTm && sendTime < endTm,
  )

/** Each message that has passed costs its share. */
export function planRefund(account: Account, plan: Plan) {
  // Messages still waiting or refused cost nothing. With 1 of 18 letters passed, a plan for 30
  // yuan gives back 30 × 17/18, rounded to 28.33.
  const passed = sentWith(account, plan).filter(({ checkStatus }) => checkStatus === '1').length
  return Math.round(planCharge(plan).amount * (1 - passed / timesOf(plan)) * 100) / 100
}

function offerFor(account: Account, chargeId: unknown) {
  const offer = offers.find(({ id }) => id === chargeId)
  if (!offer) throw refuse('该套餐已下架，请重新选择')
  if (!isLinked(account, offer.syoufk)) throw refuse('请先关联该单位')
  return offer
}

function orderPlan(account: Account, offer: Offer) {
  // Checked before anything is stored, so that a second order cannot pile up while money is on its
  // way.
  if (plansOf(account).some((one) => planCharge(one).state === 'settling'))
    throw refuse('您有一笔付款正在处理，请稍后查看')
  const id = `plan-${plans.length + 1}`
  // The plan must be stored before its charge is placed, because the callback on payment looks it
  // up by id. Until the charge exists, `planCharge` finds nothing for it.
  plans.unshift({ id, account: account.id, offer, createTm: timeText(), startTm: '', endTm: '' })
  const charge = charges.place(account, offer.price, { plan: id })
  const close = () => {
    charge.state = 'closed'
  }
  // The condition at the end spares an order that was paid, or is being paid, by then.
  later(minutesToPay, `${modeNames[offer.mode]}套餐逾期未支付`, close, () => charge.state === 'unpaid')
  return charge
}

/**
 * `payFrom` empties them in this order, so a new order here changes which money goes first.
 */
const purses: WalletPurse[] = ['letter', 'video', 'voice']

/** Paid at once, from the money for letters first. */
export function buyPlan(account: Account, chargeId: unknown) {
  const offer = offerFor(account, chargeId)
  // `payFrom` checks this too, but by then `orderPlan` has stored a plan; checking first keeps a
  // short wallet from leaving an unpaid order behind.
  mustAfford(account, purses, offer.price)
  payFrom(purses, account, orderPlan(account, offer), '开通家信套餐')
}

const offerRow = ({ id, months, price, original, hasPicture }: Offer, server: string) => ({
  chargeId: id,
  chargeName: `${months}个月`,
  chargeValue: price,
  originalValue: original,
  background: hasPicture
    ? scene(server, 'tile', { lines: ['一年畅写', `${price}元`], picture: 'letter', look: 'blue' })
    : '',
})

/**
 * `planRow` also shows 4 for an order without `by`, be it paid from the wallet or not paid yet.
 */
const payModes = { alipay: 1, wechat: 3, unionpay: 4 }

function planRow(account: Account, plan: Plan) {
  const charge = planCharge(plan)
  const { mode, months, syoufk } = plan.offer
  return {
    bookId: plan.id,
    userId: account.id,
    phone: account.phone,
    syoufk,
    syouName: unit(syoufk).name,
    chargeMode: mode,
    chargeMonth: months,
    status: standingOfPlan(plan),
    openStatus: openStatus(plan),
    startTm: plan.startTm.slice(0, 10),
    endTm: plan.endTm.slice(0, 10),
    createTm: plan.createTm,
    modifyTm: charge.paidAt ?? '',
    amount: charge.amount,
    tradeNo: charge.code,
    payMode: charge.by ? payModes[charge.by] : 4,
    restTimes: Math.max(0, timesOf(plan) - sentWith(account, plan).length),
    refundId: lastRefund(charge)?.id ?? '',
  }
}

/** What a family has of one kind: "1" in use, "3" frozen by a refund, or "0" ended. */
function heldPlan(account: Account, syoufk: string, mode: Mode) {
  // Newest first, as the plans are kept, which the next step relies on.
  const own = plansOf(account).filter(({ offer }) => offer.syoufk === syoufk && offer.mode === mode)
  const of = (state: number, status: string) => {
    const held = own.filter((plan) => openStatus(plan) === state)
    // Joins plans that follow each other into one span, from the start of the oldest to the end of
    // the newest. Two bought on 31 January 2027 show that day and 28 March.
    return held[0] && { chargeMode: mode, status, openTime: held.at(-1)!.startTm, quitTime: held[0].endTm }
  }
  // A plan in use hides a frozen one, and that hides an ended one; with none of them the result is
  // undefined and is filtered out of the reply.
  return of(1, '1') ?? of(3, '3') ?? of(2, '0')
}

export default operations({
  get_open_status: needs('syoufk status', ({ caller, data }) =>
    ok({ data: [heldPlan(caller, data.syoufk, 1), heldPlan(caller, data.syoufk, 2)].filter(Boolean) }),
  ),

  query_page: needs('type syoufk chargeMode status', ({ data, server }) => {
    const own = offers.filter(
      ({ syoufk, mode }) => syoufk === data.syoufk && mode === Number(data.chargeMode),
    )
    return ok({ data: own.map((offer) => offerRow(offer, server)) })
  }),

  /** Without pay data the plan is paid. */
  open_family_message: needs('payMode chargeId', ({ caller, data }) => {
    // Stores a new order and leaves the plan without a start until the payment arrives.
    if (String(data.payMode) === alipay)
      return ok({ data: payDataFor(orderPlan(caller, offerFor(caller, data.chargeId)), 'alipay') })
    buyPlan(caller, data.chargeId)
    return ok({})
  }),

  /** For the mini program, which is told the order's id alone. */
  create_order: needs('payMode chargeId', ({ caller, data }) => {
    // Orders for WeChat whatever `payMode` says.
    const payData = payDataFor(orderPlan(caller, offerFor(caller, data.chargeId)), 'wechat')
    return ok({ merOrderId: payData?.merOrderId })
  }),

  page_query_order: ({ caller, data }) => {
    const { data: shown, ...counts } = page(plansOf(caller), data)
    return ok({ data: shown.map((plan) => planRow(caller, plan)), ...counts })
  },

  getUserBook: needs('tradeNo|bookId', ({ caller, data }) => {
    const plan = plansOf(caller).find(
      (one) => one.id === data.bookId || planCharge(one).code === data.tradeNo,
    )
    if (!plan) return refuse('未查询到该订单')
    // Applies when asked by payment number alone; by `bookId` a closed order is still shown.
    if (!data.bookId && planCharge(plan).state === 'closed') return refuse('订单已关闭', { code: 200 })
    // By the number of its payment a plan is known only once that has come.
    const isKnown = data.bookId || planCharge(plan).paidAt
    return ok(isKnown ? planRow(caller, plan) : null)
  }),
})
