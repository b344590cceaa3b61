import { giveBackCoupon, takeCoupon } from '../../money/coupons/coupons'
import { timeText } from '../../server/clock'
import { type Data, refuse } from '../../server/operations'
import { state } from '../../server/state'
import { markPaid, orderKind, payDataFor } from '../../world/orders'
import type { Account } from '../../world/people'
import { move } from '../../world/wallet'
import type { MailAddress } from '../addresses/book'
import { addressOf } from '../addresses/book'
import { takeGift, unusedGift } from '../letterGift'
import { removeLines } from '../shop/carts'
import { type GoodsLine, putBackIntoStock, takeFromStock } from '../shop/catalogue'
import { type Bill, dueOf, totalOf } from './bill'
import type { Postcard } from './postcard'
import { produce } from './production'

export interface Picture {
  photoUrl: string
  photoAbUrl: string
}

/** What is printed, and what was bought for it. */
export interface Letter {
  /** "0" typed, "1" photographed pages, "2" copied out with a pen. */
  orderWrite: '0' | '1' | '2'
  emailContent: string
  emailAllContent: string
  photos: Picture[]
  pages: Picture[]
  photoNum: number
  writePhotoNum: number
  emailPhotoId: string
  emailTextId: string
  emailTemplateId: string
  /** Where the service receives the answers, if it does. */
  collection?: Record<'orderFk' | 'collectionAddress' | 'collectionRecName' | 'collectionRecPhone', string>
}

export interface PostOrder {
  id: string
  account: string
  /** 1 a letter, 2 a postcard, 3 goods. */
  orderType: 1 | 2 | 3
  /** 0 cancelled, 1 not paid, 2 paid, 3 sent, 4 refunded. */
  orderStatus: 0 | 1 | 2 | 3 | 4
  /** The service has begun with it, and after that it is ready to be sent. */
  isDownload: 0 | 1
  printStatus: 0 | 1
  createTime: string
  address: MailAddress
  /** Its postal method. */
  sendType: string
  /** Tracking numbers, parted by commas. */
  postcode: string
  /** Milliseconds on the server's clock. */
  sentAt?: number
  modifyCount: number
  bill: Bill
  goods: GoodsLine[]
  letter?: Letter
  postcard?: Postcard
  refund?: { at: string; reason: string }
  isDeleted?: boolean
}

/** The newest first. */
export const postOrders = state<PostOrder[]>('postOrders', () => [])

export const postOrdersOf = ({ id }: Account) =>
  postOrders.filter(({ account, isDeleted }) => account === id && !isDeleted)

export function postOrderOf(account: Account, id: unknown) {
  const order = postOrdersOf(account).find((one) => one.id === String(id))
  if (!order) throw refuse('未查询到该订单')
  return order
}

interface About {
  /** The id of the `PostOrder`. */
  order: string
}

function onPaid({ about }: { about: About }) {
  const order = postOrders.find(({ id }) => id === about.order)!
  order.orderStatus = 2
  produce(order)
}

/** The money of each kind, in the order book. */
const books = {
  1: orderKind<About>('letter', onPaid),
  2: orderKind<About>('postcard', onPaid),
  3: orderKind<About>('goods', onPaid),
}

export function moneyOf(account: Account, { id, orderType }: PostOrder) {
  return books[orderType].of(account).find(({ about }) => about.order === id)!
}

/** What a coupon for each kind is called. */
const scenes = { 1: 22, 2: 23, 3: 21 } as const

type Own = Pick<PostOrder, 'orderType' | 'bill' | 'goods' | 'letter' | 'postcard'>

/** Makes an order; its coupon and its gift are taken with it. */
export function placePostOrder(account: Account, wish: Data, own: Own) {
  const { couponRecId, activityManagerId, sendType = '' } = wish
  const { id: _, owner: __, ...address } = addressOf(account, wish.addressId)
  const id = `post-${postOrders.length + 1}`
  const { bill, orderType } = own
  if (activityManagerId && !unusedGift(account)) throw refuse('首单礼金已使用')
  if (couponRecId) {
    const terms = { code: id, sceneClass: scenes[orderType], total: totalOf(bill) }
    bill.coupon = Math.round(takeCoupon(account, couponRecId, terms) * 100)
  }
  if (activityManagerId) bill.gift = takeGift(account, activityManagerId, id) * 100
  const order: PostOrder = {
    id,
    account: account.id,
    orderStatus: 1,
    isDownload: 0,
    printStatus: 0,
    createTime: timeText(),
    address,
    sendType,
    postcode: '',
    modifyCount: 0,
    ...own,
  }
  postOrders.unshift(order)
  takeFromStock(own.goods)
  removeLines(account, wish.tmShopCart)
  books[orderType].place(account, dueOf(bill), { order: id })
  return order
}

const letterBalance = 7
const alipay = 1

/** What the request for paying answers. Only its own `payMode` counts, whatever the order was saved with. */
export function payPostOrder(account: Account, order: PostOrder, payMode: unknown) {
  const money = moneyOf(account, order)
  const done = { payData: undefined, code: 201 }
  if (Number(payMode) !== letterBalance || money.amount <= 0 || money.state !== 'unpaid') {
    const payData = payDataFor(money, Number(payMode) === alipay ? 'alipay' : 'wechat')
    return payData ? { payData, code: 200 } : done
  }
  move(account, 'letter', -money.amount, titles[order.orderType], order.id)
  markPaid(money)
  return done
}

const titles = { 1: '寄信', 2: '寄明信片', 3: '购买商品' }

export function cancelPostOrder(account: Account, order: PostOrder) {
  const money = moneyOf(account, order)
  if (order.orderStatus !== 1 || money.state !== 'unpaid') throw refuse('该订单已不能取消')
  order.orderStatus = 0
  money.state = 'closed'
  giveBackCoupon(order.id)
  putBackIntoStock(order.goods)
}
