import { bigNumberTransform } from '@/core/format'

export const salesText = (sales: number | string = 0) =>
  `已售${Number(sales) > 10_000 ? bigNumberTransform(sales) : sales}`
