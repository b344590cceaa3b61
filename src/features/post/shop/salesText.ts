/*
 * Words the sales count, shortened above 10,000; a missing or empty one gives 0.
 */
import { bigNumberTransform } from '@/core/format'

export const salesText = (sales?: number | string | null) =>
  `已售${Number(sales) > 10_000 ? bigNumberTransform(sales!) : sales || 0}`
