import { later, timeText } from '../server/clock'
import { refuse } from '../server/operations'
import { panelAction } from '../server/panelAction'
import { registry } from '../server/registry'
import { state } from '../server/state'
import { type Account, accounts } from './people'

type PayApp = 'alipay' | 'wechat' | 'unionpay'

export interface Order<About = unknown> {
  code: string
  kind: string
  account: string
  /** Yuan. */
  amount: number
  /** What it is for; its kind knows the shape. */
  about: About
  /** "settling": the payment app has the money, and its news is on the way. */
  state: 'unpaid' | 'settling' | 'paid' | 'closed'
  /** The app for which pay data was made last. */
  by?: PayApp
  cretime: string
  paidAt?: string
}

/** Every order of every kind, the newest first. The same wish sent twice makes two. */
export const orders = state<Order[]>('orders', () => [])

/** Some payment services call an order "settling" from the moment it is placed. */
const service = state('paymentService', () => ({ isHasty: false }))

panelAction('下单后即为支付中', () => {
  service.isHasty = !service.isHasty
  return service.isHasty ? '押金和通话账单下单后即为“支付中”' : '押金和通话账单付款后才为“支付中”'
})

/** As the services for deposits and call bills tell it. */
export const toldState = ({ state }: Order) => (service.isHasty && state === 'unpaid' ? 'settling' : state)

type CarryOut<About> = (order: Order<About>, account: Account) => void
const kinds = registry<CarryOut<never>>('kind of order')

/** Adds a kind of order to the book. `carryOut` does what an order was for, once, when it is paid. */
export function orderKind<About>(kind: string, carryOut: CarryOut<About>) {
  kinds.add(kind, carryOut)
  const of = (account: Account) =>
    orders.filter((one) => one.kind === kind && one.account === account.id) as Order<About>[]
  return {
    of,
    /** The account's own order, or a refusal. */
    find(account: Account, code: string) {
      const order = of(account).find((one) => one.code === code)
      if (!order) throw refuse('未查询到该订单', { code: 200 })
      return order
    },
    place(account: Account, amount: number, about: About) {
      const code = `order-${orders.length + 1}`
      const order: Order<About> = {
        code,
        kind,
        account: account.id,
        amount,
        about,
        state: 'unpaid',
        cretime: timeText(),
      }
      orders.unshift(order)
      return order
    },
  }
}

/** The order is paid: through an app, from a purse, or because nothing is due. */
export function markPaid(order: Order) {
  if (order.state === 'paid') return
  Object.assign(order, { state: 'paid', paidAt: timeText() })
  const account = accounts.find(({ id }) => id === order.account)
  if (account) kinds.get(order.kind)?.(order as Order<never>, account)
}

/** What the app hands to a payment app; nothing when nothing is due, which pays the order. */
export function payDataFor(order: Order, by: PayApp) {
  if (order.state !== 'unpaid') throw refuse(order.state === 'closed' ? '订单已关闭' : '订单已支付')
  if (order.amount <= 0) return void markPaid(order)
  order.by = by
  const amount = order.amount.toFixed(2)
  return { merOrderId: order.code, amount, body: `merOrderId=${order.code}&amount=${amount}` }
}

const lateMinutes = 10 / 60

/** What a payment app tells the server, with the pay data that it was given. Answers why it cannot take the money. */
export function takePayment(by: PayApp, payData: unknown, isLate = false) {
  const code = /order-\d+/.exec(JSON.stringify(payData ?? ''))?.[0]
  const order = orders.find((one) => one.code === code)
  if (order?.by !== by) return '订单不存在'
  if (order.state !== 'unpaid') return order.state === 'closed' ? '订单已关闭' : '订单已支付，请勿重复支付'
  if (!isLate) return void markPaid(order)
  order.state = 'settling'
  later(lateMinutes, `${order.amount}元到账`, () => markPaid(order))
  return undefined
}
