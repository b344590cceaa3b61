/*
 * Follows a draft from the store to its bill and to the order that is sent. Drafts are sets of
 * store fields that are laid over each other; `prepare` puts them into the store and reads the
 * contents for the kind of checkout that a query asks for. From there `billOf` makes the sums, and
 * `letterOrder` or `goodsOrder` the fields of the request. Undefined contents mean that there is
 * nothing to pay for.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { type StoreFields, store } from '@/core/store'
import type { Coupon } from '@/features/money/coupons'
import { clearDraft } from '@/features/post/letters'
import { billOf, type CheckoutBill } from './bill'
import { checkoutKinds, kindOf } from './checkoutKinds'
import { goodsOrder, letterOrder, type PostWish } from './checkoutOrders'

type Draft = Partial<StoreFields>

/**
 * Each photo is named by its place, '0.png' to '11.png' for twelve, so a lost or misplaced one
 * shows in the order.
 */
const photos = (count: number) =>
  Array.from({ length: count }, (_, at) => ({
    photoUrl: `${at}.png`,
    photoAbUrl: `https://photos/${at}.png`,
  }))
/**
 * A `discountCost` of 0 stands for no discount: `money` is then charged in full.
 */
const photoPackage = (id: string, imgNumber: number, money: number, discountCost = 0) => ({
  id,
  title: id === 'more' ? '更多' : `${imgNumber}张`,
  imgNumber,
  money,
  discountCost,
})

/**
 * `prevent_text_to` holds the markup of an earlier letter. The orders below must carry `mailtext`
 * all the same.
 */
const typed: Draft = {
  orderWrite: 'text',
  isPenOrLine: 'line',
  mailpic_meal: photoPackage('none', 0, 0),
  mailtext: '家里都好',
  mailtext_meal: { id: 'text-300', money: 2, textNumber: 300 },
  actmailmodel: { id: 'lines', money: 3, discountCost: 2.1 },
  prevent_text_to: '<div>一封更早的信</div>',
}
const pages: Draft = { writepiclisturl: photos(2), write_meal: photoPackage('pages-2', 2, 3.5) }
/**
 * The text package of `typed` is still in here, and the bill of photographed pages has to leave
 * its 2 yuan out.
 */
const photographed: Draft = { ...typed, orderWrite: 'photo', mailtext: '', actmailmodel: {}, ...pages }
/**
 * Ten photos fill the standard package at 20, and the two beyond it cost 1.5 each: 23 in all. The
 * 20 in the package 'more' does not enter the sum.
 */
const twelvePhotos: Draft = {
  mailpiclist: photos(12),
  mailpic_meal: photoPackage('more', 20, 1.5),
  standard_meal: photoPackage('ten', 10, 20),
}
const tmShopCart = [{ id: 'line-1', goodsId: 'goods-1', amount: 3 }]
/**
 * 0.1 + 0.2 is slightly more than 0.3 in floating point, so this sum shows whether the bill gets
 * it right to the fen.
 */
const goods: Draft = {
  selectPorducts: {
    list: [{ id: 'line-1', goodsId: 'goods-1', amount: 3, allPrice: 0.3 } as never],
    selectPorductsListParam: tmShopCart,
    total: { money: 0.1 + 0.2, discountCost: 0.27, goodsAdditionalPostage: 0.5 },
  },
}
/**
 * It takes `goodsDiscountCost` to lower the price to 0.27; the `discountCost` that `goods` has too
 * leaves it at 0.3.
 */
const reducedGoods: Draft = {
  selectPorducts: {
    ...goods.selectPorducts,
    total: { ...goods.selectPorducts!.total, goodsDiscountCost: 0.27 },
  },
}

const post = { id: 'registered', money: 5, discountCost: 4.2 }
const letter = { type: 'mail' }
const withGoods = { type: 'mail', isShopType: 'shop' }
const purchase = { type: 'shop' }

// The store is shared by the tests, so the draft of one is cleared before the next. The family's
// id comes back as `userId` in the order of goods.
beforeEach(() => {
  clearDraft()
  Object.assign(store, { familyinfo: { id: 'family-1' } })
})

/**
 * Later drafts replace whole fields of earlier ones, so a case can put its own `standard_meal`
 * last.
 */
function prepare(query: Parameters<typeof kindOf>[0], ...draft: Draft[]) {
  Object.assign(store, ...draft)
  return checkoutKinds[kindOf(query)].read()
}

describe('the bill', () => {
  const yuan = (fen: number) => fen / 100

  // Totals are written part by part in yuan. A typed letter is 2 for the text, 2.1 for the
  // stationery and 4.2 for the postage, both of these at their discount: 8.3.
  it.each<[string, Parameters<typeof kindOf>[0], Draft[], number]>([
    ['a typed letter', letter, [typed], 2 + 2.1 + 4.2],
    ['photos beyond the largest package', letter, [typed, twelvePhotos], 23 + 2 + 2.1 + 4.2],
    [
      'the same at a discount',
      letter,
      [typed, twelvePhotos, { standard_meal: photoPackage('ten', 10, 20, 18) }],
      21 + 2 + 2.1 + 4.2,
    ],
    ['photographed pages, without stationery', letter, [photographed], 3.5 + 4.2],
    ['a letter, whatever lies in the cart', letter, [typed, goods], 2 + 2.1 + 4.2],
    ['a letter with goods', withGoods, [typed, goods], 2 + 2.1 + 4.2 + 0.3 + 0.5],
    ['goods alone, at a discount', purchase, [typed, reducedGoods], 0.27 + 0.5 + 4.2],
  ])('adds up %s to the fen', (_, query, draft, total) => {
    const bill = billOf(prepare(query, ...draft)!, { postage: post })
    // The expected sums are floating point too and are rounded to two digits first. Without coupon
    // or gift, as much is due as the total.
    expect([bill.total, bill.due].map(yuan)).toEqual([Number(total.toFixed(2)), Number(total.toFixed(2))])
  })

  it('says what a part costs without its discount', () => {
    // The discount touches the package of ten alone: 18 + 3 against 20 + 3 in full.
    const draft = { standard_meal: photoPackage('ten', 10, 20, 18) }
    const [photoCost] = billOf(prepare(letter, typed, twelvePhotos, draft)!, {}).costs
    expect(photoCost).toEqual({ label: '照片费用', price: { fen: 2100, fullFen: 2300 } })
  })

  // The letter costs 8.3 with postage. A coupon of 3 leaves 5.3, a gift of 5 besides leaves 0.3,
  // and 8 with 5 would go below zero, so nothing is due.
  it.each([
    [3, 0, 5.3],
    [3, 5, 0.3],
    [8, 5, 0],
  ])('takes off a coupon of %s and a gift of %s, and never more than there is', (conValue, cashGift, due) => {
    const bill = billOf(prepare(letter, typed)!, { postage: post, coupon: { conValue }, gift: { cashGift } })
    expect(yuan(bill.due)).toBe(due)
  })
})

describe('the order', () => {
  // Both ids are sent: `couponId` under its own name and `listId` as `couponRecId`.
  const coupon = { couponId: 'welcome', listId: 'coupon-7', conValue: 3 } as Coupon
  const gift = { activityManagerId: 'first-order', cashGift: 5 }

  // `own` comes last, so a case can bring its own bill, coupon or gift.
  const wishOf = (query: Parameters<typeof kindOf>[0], draft: Draft[], own: Partial<PostWish> = {}) =>
    ({
      contents: prepare(query, ...draft)!.order,
      address: { id: 'address-1' },
      sendType: 'registered',
      bill: { due: 100 },
      ...own,
    }) as PostWish
  // JSON drops fields that are undefined, so what is compared is what a request would hold.
  const sent = (order: object) => JSON.parse(JSON.stringify(order))

  // The order of the plain typed letter; a case below names just what differs from it. `payMode` 2
  // goes with paying by balance while something is due.
  const written = {
    orderWrite: '0',
    emailPhotoId: 'none',
    checkAgreement: '1',
    tmEmailOrderPhotoList: [],
    emailTextId: 'text-300',
    emailTemplateId: 'lines',
    tmEmailOrderContent: { emailContent: '家里都好', emailAllContent: expect.stringContaining('>家里都好<') },
    tmEmailOrderResource: [],
    addressId: 'address-1',
    sendType: 'registered',
    orderSource: 1,
    payMode: 2,
  }

  // The rare character lies beyond the 16-bit range and goes out as the entity of its code point,
  // 0x2C386 or 181126. With nothing due, `payMode` turns to 1 although the method is still the
  // balance.
  it.each<[string, object, Draft[], Partial<PostWish>, object]>([
    ['a typed letter, without pages that were photographed before', letter, [typed, pages], {}, {}],
    ['one written with a pen', letter, [typed, { isPenOrLine: 'pen' }], {}, { orderWrite: '2' }],
    [
      'the rare character of a name',
      letter,
      [typed, { mailtext: '李𬎆' }],
      {},
      {
        tmEmailOrderContent: {
          emailContent: '李&#181126;',
          emailAllContent: expect.stringContaining('>李&#181126;<'),
        },
      },
    ],
    ['one without a template', letter, [typed, { actmailmodel: {} }], {}, { emailTemplateId: 'xx' }],
    ['one where no photos are sold', letter, [typed, { mailpic_meal: {} }], {}, { emailPhotoId: undefined }],
    [
      'photos beyond the largest package',
      letter,
      [typed, twelvePhotos],
      {},
      { emailPhotoId: 'ten', emailPhotoId_more: 'more', tmEmailOrderPhotoList: photos(12) },
    ],
    [
      'photographed pages',
      letter,
      [photographed],
      {},
      {
        orderWrite: '1',
        emailWritePhotoId: 'pages-2',
        emailTextId: '无',
        emailTemplateId: 'xx',
        tmEmailOrderContent: { emailContent: '2张手写信', emailAllContent: '2张手写信' },
        tmEmailOrderResource: photos(2),
      },
    ],
    [
      'goods, coupon and gift, with nothing left to pay',
      withGoods,
      [typed, goods],
      { coupon, gift, bill: { due: 0 } as CheckoutBill },
      {
        tmShopCart,
        couponId: 'welcome',
        couponRecId: 'coupon-7',
        activityManagerId: 'first-order',
        payMode: 1,
      },
    ],
  ])('of a letter holds %s', (_, query, draft, own, differences) => {
    const order = letterOrder(wishOf(query, draft, own), 'balance')
    expect(sent(order)).toEqual({ ...written, ...differences })
  })

  // The amount comes before the method: by balance, 100 fen give 7, but 0 fen give 1.
  it.each([
    ['balance', 100, 7],
    ['wechat', 100, 2],
    ['alipay', 100, 1],
    ['balance', 0, 1],
  ] as const)('of goods says how they are paid: by %s, %s fen', (method, due, payType) => {
    expect(sent(goodsOrder(wishOf(purchase, [goods], { bill: { due } as CheckoutBill }), method))).toEqual({
      userId: 'family-1',
      orderSource: 1,
      sendType: 'registered',
      addressId: 'address-1',
      orderNote: '',
      payType,
      tmShopCart,
    })
  })
})

// A part that is lacking gives undefined, not a bill of zero. Goods do not make up for a missing
// letter, nor does a finished letter for an empty cart.
it.each<[string, object, Draft[]]>([
  ['an empty draft', letter, []],
  ['a text without its package', letter, [typed, { mailtext_meal: {} }]],
  ['photos without their package', letter, [typed, { mailpiclist: photos(1), mailpic_meal: {} }]],
  ['a photographed letter without pages', letter, [photographed, { writepiclisturl: [] }]],
  ['goods without a letter', withGoods, [goods]],
  ['an empty cart', purchase, [typed]],
])('there is nothing to pay for in %s', (_, query, draft) => {
  expect(prepare(query, ...draft)).toBeUndefined()
})
