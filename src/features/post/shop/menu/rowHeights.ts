import type { Goods } from '@/core/store'

// In rpx, as the rows' styles have it. `letters` says how many times larger than usual these are.

/** The room for words beside a picture. */
const textWidth = 382
/** Of a name, in Chinese characters: about two lines of the usual ones. */
const longest = 21

/** How many lines so many characters take. One may end early, since none begins with a comma or a closing bracket. */
function linesFor(count: number, letters: number) {
  const inLine = textWidth / 32 / letters
  return count <= inLine ? 1 : Math.ceil((count - 1) / (Math.floor(inLine) - 1))
}

/** Longer names are cut. */
export const mostLines = (letters: number) => linesFor(longest, letters)

export function goodsHeight({ name, discountPrice }: Goods, letters: number) {
  const lines = linesFor(Math.min(name?.length ?? 0, longest), letters)
  // The former price may need a line of its own.
  const hasTwoPrices = Number(discountPrice) > 0 && letters > 1.4
  const words = 42 * lines + (hasTwoPrices ? 96 : 54)
  return 112 + Math.max(144, 4 + words * letters)
}

export const headingHeight = (letters: number) => 38 + 42 * letters
