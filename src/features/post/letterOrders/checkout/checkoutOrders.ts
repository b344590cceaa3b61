import { entitiesToUtf16, fenOf } from '@/core/format'
import { isSoonAfter } from '@/core/sending'
import { api, askAccepted, askResult, endpointTable } from '@/core/server'
import { type Row, store } from '@/core/store'
import type { Coupon } from '@/features/money/coupons'
import {
  isSame,
  type OrderService,
  orderKind,
  type PayMethod,
  payApps,
  payCodes,
} from '@/features/money/payment'
import type { MailAddress } from '@/features/post/addresses'
import type { FirstOrderGift } from '@/features/post/letterGift'
import { readCart } from '@/features/post/shop'
import { payPostOrder, standingOf } from '../payment'
import { findOrders, isPaid, type OrderKey, readOrder } from '../postOrder'
import type { CheckoutBill } from './bill'

/** All that people confirm with "立即支付". */
export interface PostWish {
  /** The fields of the order that say what is sent. */
  contents: Row
  address: Omit<MailAddress, 'isDefault'>
  /** The id of the postal method; missing where the service offers none. */
  sendType?: string
  coupon?: Coupon
  gift?: FirstOrderGift
  /** As they have seen it. */
  bill: CheckoutBill
}

const orderFields = ({ contents, address, sendType, coupon, gift }: PostWish) => ({
  ...contents,
  addressId: address.id,
  sendType,
  ...(coupon && { couponId: coupon.couponId, couponRecId: coupon.listId }),
  activityManagerId: gift?.activityManagerId,
  orderSource: 1 as const,
})

/** What is paid from the balance counts as WeChat here, and what costs nothing as Alipay. */
export const letterOrder = (wish: PostWish, method: PayMethod) => ({
  ...orderFields(wish),
  payMode: payCodes[payApps[wish.bill.due ? method : 'alipay'].name],
})

/** That of a postcard says also that it has no coupon. */
export const postcardOrder = (...wish: Parameters<typeof letterOrder>) => ({
  couponId: '',
  couponRecId: '',
  ...letterOrder(...wish),
})

export const goodsOrder = (wish: PostWish, method: PayMethod) => ({
  ...orderFields(wish),
  tmShopCart: wish.contents.tmShopCart,
  userId: store.familyinfo.id,
  orderNote: '',
  payType: payCodes[wish.bill.due ? method : 'alipay'],
})

const isText = (one = '', other = '') => entitiesToUtf16(one) === entitiesToUtf16(other)

function ordersOf(
  name: string,
  orderType: OrderKey['orderType'],
  place: (...wish: Parameters<OrderService<PostWish>['place']>) => Promise<string>,
) {
  return orderKind<PostWish>({
    name,
    async place(wish, method) {
      const code = await place(wish, method)
      // Not a refusal, so that the order is looked for.
      if (!code) throw { errMsg: 'an order without an id' }
      return { code }
    },
    pay: (id, method, { bill }) => payPostOrder(orderType, id, bill.due ? method : 'alipay'),
    async find(sent) {
      const { contents, bill } = sent.wish
      const text = contents.tmEmailOrderContent?.emailContent
      const { rows } = await findOrders({}, { pageNo: 1, pageSize: 10 })
      const own = rows.filter(
        (row) =>
          row.orderType === orderType &&
          // Or paid meanwhile, from the list of orders or on another phone.
          [1, 2, 3].includes(row.orderStatus) &&
          // Another phone of the family may have ordered something else, which must not be paid for unseen.
          fenOf(row.consumeAccount) === bill.due &&
          // All handwritten letters read alike, and somebody may pay for theirs while this one is still kept.
          isSoonAfter(sent, row.createTime) &&
          (text === undefined || isText(row.emailContent, text)),
      )
      return own.map(({ id }) => ({ code: id }))
    },
    forget({ contents }) {
      if (contents.tmShopCart) readCart().catch(() => {})
    },
    isForSame: (found, wish) => isSame(found.contents, wish.contents),
    async standing(id, wish) {
      const standing = await standingOf(orderType, id)
      if (standing.is !== 'unpaid' || wish?.bill.due !== 0) return standing
      // Perhaps the order alone tells that it goes on.
      const order = await readOrder({ id, orderType })
      return order && isPaid(order) ? { is: 'paid' } : standing
    },
  })
}

export const letterOrders = ordersOf('letter', 1, (...wish) =>
  askAccepted<string>(endpointTable.mailorder_save, letterOrder(...wish)),
)
export const postcardOrders = ordersOf('postcard', 2, (...wish) =>
  askResult<string>(endpointTable.mailorder_save, postcardOrder(...wish)),
)

export const goodsOrders = ordersOf(
  'goods',
  3,
  async (wish, method) => (await api.shop.addShopOrder(goodsOrder(wish, method))).result,
)
