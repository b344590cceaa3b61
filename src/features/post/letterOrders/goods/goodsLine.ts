/** One kind of goods in an order. Amounts are in yuan, for the whole line. */
export interface GoodsLine {
  id: string
  name?: string
  amount?: number | string
  shopPhotoUrl?: string
  photoUrl?: string
  allPrice?: number | string
  /** Empty without a discount. */
  allDiscountPrice?: number | string
}
