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

function linesOf(name: string, letters: number) {
  const narrow = name.replace(/[^\d ]/g, '').length
  return linesFor(Math.min(name.length - narrow * 0.4, longest), letters)
}

/** The former price stands below where both are too wide for a line. */
function priceHeight({ price, discountPrice }: Goods, letters: number) {
  const yuan = [price, discountPrice].map((sum) => Math.trunc(Number(sum))).join('')
  return Number(discountPrice) > 0 && (150 + 18 * yuan.length) * letters > textWidth ? 96 : 54
}

export function goodsHeight(goods: Goods, letters: number) {
  const words = 42 * linesOf(goods.name || '', letters) + priceHeight(goods, letters)
  return 112 + Math.max(144, 4 + words * letters)
}

export const headingHeight = (letters: number) => 38 + 42 * letters
