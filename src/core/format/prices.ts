/** Something for sale, in yuan. */
export interface Priced {
  id: string
  money: number
  /** 0 where there is no discount; missing until it has been asked for. */
  discountCost?: number
}

/** In whole fen, so that sums are exact: what is asked for, and what it would be without discounts. */
export interface Price {
  fen: number
  fullFen: number
}

export const fenOf = (yuan: number | string | null | undefined) => Math.round(Number(yuan ?? 0) * 100) || 0
/** "12.50" */
export const yuanText = (fen: number) => (fen / 100).toFixed(2)

export const noPrice: Price = { fen: 0, fullFen: 0 }

/** The discount price where there is one. What has not been chosen yet costs nothing. */
export function priceOf({ money, discountCost }: Partial<Priced>): Price {
  const fullFen = fenOf(money)
  return { fen: fenOf(discountCost) || fullFen, fullFen }
}

export const addPrices = (...prices: Price[]): Price => ({
  fen: prices.reduce((sum, { fen }) => sum + fen, 0),
  fullFen: prices.reduce((sum, { fullFen }) => sum + fullFen, 0),
})

export const timesPrice = ({ fen, fullFen }: Price, times: number): Price => ({
  fen: fen * times,
  fullFen: fullFen * times,
})
