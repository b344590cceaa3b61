import { goBack, openPage, type Route } from '@/core/pages'
import { type Endpoint, endpointTable } from '@/core/server'
import type { OrderKind } from '@/features/money/payment'
import {
  clearDraft,
  clearGoods,
  isLetterStep,
  letterSteps,
  openPreview,
  renewPrices,
  repeatStep,
  writingOf,
} from '@/features/post/letters'
import { clearCard, newCard, uploadCard } from '@/features/post/postcards'
import { renewGoods } from '@/features/post/shop'
import { endpoints } from '../endpoints'
import { chooseTemplate, isCardStep, postcardContents, renewTemplate } from './card'
import { goodsOrders, letterOrders, type PostWish, postcardOrders } from './checkoutOrders'
import { type Contents, goodsContents, letterContents, letterWithGoodsContents } from './contents'

/** Something chosen that cannot be ordered any more. */
export interface SoldOut {
  what: string
  why?: string
  /** Where another one is chosen; goods are on the page before. */
  step?: Route
}

/** What differs between the things that are paid for in the checkout. */
export interface CheckoutKind {
  /** What was prepared for it; nothing while there is nothing to pay for. */
  read(): Contents | undefined
  /** Gives that the prices for now, and answers what is not sold any more. It `mayBeOrdered` already. */
  renewPrices(mayBeOrdered: boolean): Promise<SoldOut | undefined>
  /** To where something else is chosen in its place. */
  chooseAnother(soldOut: SoldOut): unknown
  /** Sends what an order can only name. */
  upload?(): Promise<void>
  orders: OrderKind<PostWish>
  /** How its orders are called on the page of their result. */
  orderType?: 2 | 3
  /** What its coupons are called. */
  sceneClass: number
  /** Which postal methods there are for it. */
  postage: { list: Endpoint; wish: object }
  labels: Record<'postage' | 'bill', string>
  /** Where it is begun. Goods wait in their cart. */
  start?: Route
  preview?(): unknown
  /** For a letter: the way that ends here. */
  steps?(): string[]
  /** Once it has become an order, what it was made from goes, and with it these pages. */
  clear(): void
  isStep(route: Route): boolean
}

const allOnSale = { pageNo: 1, pageSize: 100, status: 1 }

const letter = {
  renewPrices,
  chooseAnother: ({ step }: SoldOut) => (step ? repeatStep(step) : goBack()),
  orders: letterOrders,
  sceneClass: 22,
  postage: { list: endpoints.postageList, wish: allOnSale },
  labels: { postage: '邮递方式', bill: '信件信息' },
  start: 'pages/e_mailbox/instructions',
  preview: () => openPreview(),
  clear: clearDraft,
  isStep: isLetterStep,
} as const

const stepsWith = (goods: boolean) => () => letterSteps({ writing: writingOf(), goods })

export const checkoutKinds = {
  letter: { ...letter, read: letterContents, steps: stepsWith(false) },
  letterWithGoods: {
    ...letter,
    read: letterWithGoodsContents,
    steps: stepsWith(true),
    async renewPrices(mayBeOrdered) {
      const gone = await Promise.all([renewPrices(), renewGoods(mayBeOrdered)])
      return gone.find(Boolean)
    },
  },
  goods: {
    read: goodsContents,
    renewPrices: renewGoods,
    chooseAnother: () => goBack(),
    orders: goodsOrders,
    orderType: 3,
    sceneClass: 21,
    postage: { list: endpoints.postageList, wish: { ...allOnSale, useScope: 3 } },
    labels: { postage: '邮递方式', bill: '费用信息' },
    // A letter that is being written meanwhile stays.
    clear: clearGoods,
    isStep: (route) => route === 'pages/e_mailbox/topay',
  },
  postcard: {
    read: postcardContents,
    renewPrices: renewTemplate,
    chooseAnother: chooseTemplate,
    upload: () => uploadCard(newCard),
    orders: postcardOrders,
    orderType: 2,
    sceneClass: 23,
    postage: { list: endpointTable.getPostTypeList, wish: { useScope: 2, status: 1 } },
    labels: { postage: '邮寄方式', bill: '费用信息' },
    start: 'pages/postcard/postcard_explain/postcard_explain',
    preview: () => openPage('pages/postcard/postcard_preview/postcard_preview'),
    clear: () => clearCard(newCard),
    isStep: isCardStep,
  },
} satisfies Record<string, CheckoutKind>

export type CheckoutKindName = keyof typeof checkoutKinds

export function kindOf({
  type,
  isShopType,
}: Partial<Record<'type' | 'isShopType', string>>): CheckoutKindName {
  if (type === 'shop') return 'goods'
  return isShopType === 'shop' ? 'letterWithGoods' : 'letter'
}
