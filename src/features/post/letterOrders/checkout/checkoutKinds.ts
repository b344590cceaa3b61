import type { Route } from '@/core/pages'
import type { OrderKind } from '@/features/money/payment'
import {
  clearDraft,
  clearGoods,
  isLetterStep,
  letterSteps,
  renewPrices,
  type SoldOut,
  writingOf,
} from '@/features/post/letters'
import { goodsOrders, letterOrders, type PostWish } from './checkoutOrders'
import { type Contents, goodsContents, letterContents, letterWithGoodsContents } from './contents'

/** What differs between the things that are paid for in the checkout. */
export interface CheckoutKind {
  /** What was prepared for it; nothing while there is nothing to pay for. */
  read(): Contents | undefined
  /** Gives that the prices for now, and answers what is not sold any more. */
  renewPrices?(): Promise<SoldOut | undefined>
  orders: OrderKind<PostWish>
  /** How its orders are called on the page of their result. */
  orderType?: 3
  /** What its coupons are called. */
  sceneClass: number
  /** Narrows the postal methods. */
  useScope?: number
  /** For a letter: the way that ends here. */
  steps?(): string[]
  /** Once it has become an order, what it was made from goes, and with it these pages. */
  clear(): void
  isStep(route: Route): boolean
}

const letter = { orders: letterOrders, sceneClass: 22, renewPrices, clear: clearDraft, isStep: isLetterStep }

/** A letter that is being written meanwhile stays. */
const goods = {
  clear: clearGoods,
  isStep: (route: Route) => route === 'pages/e_mailbox/topay',
}

const stepsWith = (goods: boolean) => () => letterSteps({ writing: writingOf(), goods })

export const checkoutKinds = {
  letter: { ...letter, read: letterContents, steps: stepsWith(false) },
  letterWithGoods: { ...letter, read: letterWithGoodsContents, steps: stepsWith(true) },
  goods: { ...goods, orders: goodsOrders, orderType: 3, sceneClass: 21, useScope: 3, read: goodsContents },
} satisfies Record<string, CheckoutKind>

type CheckoutKindName = keyof typeof checkoutKinds

export function kindOf({
  type,
  isShopType,
}: Partial<Record<'type' | 'isShopType', string>>): CheckoutKindName {
  if (type === 'shop') return 'goods'
  return isShopType === 'shop' ? 'letterWithGoods' : 'letter'
}
