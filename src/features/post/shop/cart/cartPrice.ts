import { addPrices, fenOf, priceOf } from '@/core/format'
import type { CartLine } from '@/core/store'
import { isLapsed } from '../shopCart'

/** What people buy: what is ticked, and still on sale. */
export const chosenLines = (cart: readonly CartLine[]) =>
  cart.filter((line) => line.checked && !isLapsed(line))

/** These lines and what they cost. Whole fen are added, and yuan are handed over. */
export function cartPrice(lines: CartLine[]) {
  const sum = (of: (line: CartLine) => number) => lines.reduce((total, line) => total + of(line), 0)
  const goods = addPrices(
    ...lines.map(({ allPrice, allDiscountPrice }) =>
      priceOf({ money: allPrice, discountCost: allDiscountPrice }),
    ),
  )
  return {
    selectPorductsList: lines,
    selectPorductsListParam: lines.map(({ id, goodsId, amount }) => ({ id, goodsId, amount })),
    totalCount: sum(({ amount }) => amount),
    money: goods.fullFen / 100,
    discountCost: goods.fen / 100,
    goodsDiscountCost: sum(({ allDiscountPrice }) => fenOf(allDiscountPrice)) / 100,
    goodsAdditionalPostage: sum(({ additionalPostage }) => fenOf(additionalPostage)) / 100,
    // The gift for a first order comes off in the checkout.
    discountsPrice: 0,
    discountsAllPrice: goods.fen / 100,
  }
}

export type PricedCart = ReturnType<typeof cartPrice>

/** In yuan. Only the way there is still missing. */
export const dueOf = ({ discountsAllPrice, goodsAdditionalPostage }: PricedCart) =>
  (fenOf(discountsAllPrice) + fenOf(goodsAdditionalPostage)) / 100
