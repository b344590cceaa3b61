/*
 * Turns a stored order into the rows that the app reads. `listRow` gathers the short form, and
 * `detailRow` spreads it and lays the bill, the address and the goods over it. Status and way of
 * payment are not stored on the order but worked out from `moneyOf` at each call, so both rows
 * follow the money as it stands. Orders of type 3, goods alone, use some of the money fields
 * differently.
 */
import { utf16toEntities } from '../../../src/core/format/texts'
import type { Account } from '../../world/people'
import { priceList } from '../letters/prices'
import type { GoodsLine } from '../shop/catalogue'
import { goodsPicture } from '../shop/pictures'
import { billRow, dueOf, fullOf, totalOf } from './bill'
import { moneyOf, type PostOrder } from './orders'

/**
 * A closed payment counts as unpaid, so both have the same number.
 */
const payStatus = { unpaid: 1, closed: 1, settling: 2, paid: 3 }

/** Nobody pays where nothing is due: only its `orderStatus` tells that such an order goes on. */
export function payStatusOf(account: Account, order: PostOrder) {
  const { amount, state } = moneyOf(account, order)
  // With nothing due the state is passed over: an order of 0 yuan gives 1 even if its state is
  // "paid".
  return payStatus[amount > 0 ? state : 'unpaid']
}

/** Empty while it is not paid. */
export function orderWay(account: Account, order: PostOrder) {
  const { state, by } = moneyOf(account, order)
  if (state !== 'paid') return ''
  // `refundPostOrder` compares with "BALANCE" to decide whether the wallet gets money back, so the
  // two must change together.
  return by ? 'WX_ALI' : 'BALANCE'
}

/** As the list shows it. */
export function listRow(account: Account, order: PostOrder, server: string) {
  const {
    id,
    orderType,
    orderStatus,
    printStatus,
    postcode,
    createTime,
    address,
    letter,
    postcard,
    goods,
    bill,
  } = order
  // The postage may be missing from the price list, and the title is then empty.
  const postage = priceList.postages.find((one) => one.id === order.sendType)
  // The text of the letter or the postcard comes first, the names of the goods only where there is
  // neither. An empty text is still a text and does not fall through to the goods.
  const words = (letter ?? postcard)?.emailContent ?? goods.map(({ name }) => name).join('、')
  // The gift is held in cents and shown in yuan, 250 as 2.5, and as an empty text where there is
  // none. `grade` stays undefined without a letter or a photo package.
  return {
    id,
    orderType,
    orderStatus,
    printStatus,
    payStatus: payStatusOf(account, order),
    sendType: postage?.title ?? '',
    postcode,
    createTime,
    criminalName: address.inName,
    emailContent: utf16toEntities(words),
    consumeAccount: dueOf(bill),
    cashGift: bill.gift ? bill.gift / 100 : '',
    orderWay: orderWay(account, order),
    grade: priceList.photos.find((one) => one.id === letter?.emailPhotoId)?.grade,
    ...(orderType === 3 && {
      amount: totalOf(bill),
      photoList: goods.map((line) => goodsPicture(server, line)),
    }),
  }
}

/**
 * Sums are for the whole line, with two decimals: 2 pieces at 3.5 give "7.00". Without a discount
 * price the last field is empty instead of "0.00".
 */
const goodsRow = (line: GoodsLine, server: string) => ({
  id: line.id,
  name: line.name,
  amount: line.amount,
  shopPhotoUrl: goodsPicture(server, line),
  allPrice: (line.price * line.amount).toFixed(2),
  allDiscountPrice: line.discountPrice ? (line.discountPrice * line.amount).toFixed(2) : '',
})

/** As its detail shows it. */
export function detailRow(account: Account, order: PostOrder, server: string) {
  const { address, isDownload, modifyCount, letter, goods, bill, orderType } = order
  const amount = fullOf(bill)
  // The order of the spreads matters, since later fields win. For goods the last one blanks the
  // `consumeAccount` that `listRow` has set and gives the sums under two other names; for the rest
  // it sets `amount` to the full price.
  return {
    ...listRow(account, order, server),
    ...billRow(bill),
    recName: address.inName,
    criminalCode: '',
    recAddress: address.inAddress + address.inDetAddress,
    isDownload,
    modifyCount,
    orderWrite: letter && Number(letter.orderWrite),
    tmShopOrderGoodsDtos: goods.map((line) => goodsRow(line, server)),
    ...(orderType === 3
      ? { consumeAccount: undefined, actualPrice: dueOf(bill), orderPrice: amount }
      : { amount }),
  }
}
