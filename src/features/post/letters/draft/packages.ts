import { addPrices, noPrice, type Price, priceOf, timesPrice } from '@/core/format'
import type { PhotoPackage } from '@/core/store'

/** The smallest package that holds so many, else the largest one; between equals the server's first. */
export function fittingPackage<Package>(
  packages: readonly Package[],
  count: number,
  sizeOf: (one: Package) => number,
): Package | undefined {
  const large = packages.filter((one) => sizeOf(one) >= count)
  const sizes = (large.length ? large : packages).map(sizeOf)
  const size = large.length ? Math.min(...sizes) : Math.max(...sizes)
  return packages.find((one) => sizeOf(one) === size)
}

const sizeOf = ({ imgNumber }: PhotoPackage) => Number(imgNumber)
/** Sold photo by photo. */
export const isOpenEnded = ({ title }: Partial<PhotoPackage>) => Boolean(title?.includes('更多'))

/** The largest one that has a price as a whole. */
const largestNormal = (packages: readonly PhotoPackage[]) =>
  [...packages].sort((one, other) => sizeOf(other) - sizeOf(one))[1]

interface PhotoLimits {
  /** More photos than `limit` are possible, for `excess` fen each. */
  more: boolean
  limit: number
  excess: number
  /** The most and the fewest. */
  maxlen: number
  minlen: number
}

export function limitsOf(packages: readonly PhotoPackage[]): PhotoLimits {
  if (!packages.length) return { more: false, limit: 0, excess: 0, maxlen: 0, minlen: 0 }
  const sizes = packages.map(sizeOf)
  const maxlen = Math.max(...sizes)
  const minlen = Math.min(...sizes)
  const normal = largestNormal(packages)
  const more = packages.some(isOpenEnded) && normal !== undefined
  if (!more) return { more, limit: maxlen, excess: 0, maxlen, minlen }
  const largest = packages.find((one) => sizeOf(one) === maxlen)
  return { more, limit: sizeOf(normal), excess: priceOf(largest ?? {}).fen, maxlen, minlen }
}

/** What so many photos are sold as. The draft keeps both; an order sends their ids. */
export interface PhotoChoice {
  meal: Partial<PhotoPackage>
  /** The largest normal package, while `meal` is the price of each photo beyond it. */
  standard: Partial<PhotoPackage>
}

export function choosePackage(packages: readonly PhotoPackage[], count: number): PhotoChoice {
  const meal = fittingPackage(packages, count, sizeOf) ?? {}
  return { meal, standard: (isOpenEnded(meal) && largestNormal(packages)) || {} }
}

export function photosPrice({ meal, standard }: PhotoChoice, count: number): Price {
  if (!standard.id) return meal.id ? priceOf(meal) : noPrice
  return addPrices(priceOf(standard), timesPrice(priceOf(meal), count - Number(standard.imgNumber)))
}

/** How many photos are missing in a package that is sold as a whole. */
export const photosMissing = ({ meal, standard }: PhotoChoice, count: number) =>
  standard.id ? 0 : Math.max(0, Number(meal.imgNumber ?? 0) - count)
