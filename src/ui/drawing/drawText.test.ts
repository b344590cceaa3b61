import { expect, it } from 'vitest'
import { linesOf } from './drawText'

/** In a font of 24, in which letters of the Latin alphabet and the quotation marks are half as wide as characters. */
const widthOf = (sign: string) => (/^[\w “”]$/.test(sign) ? 12 : 24)
const lines = (text: string) => linesOf(text, widthOf, 522)

it.each([
  ['150 characters', '好'.repeat(150), [21, 21, 21, 21, 21, 21, 21, 3]],
  ['quotation marks, which count as characters', '“'.repeat(22), [21, 1]],
  ['letters that come closer to the edge', 'a'.repeat(44), [43, 1]],
  ['line ends, also an empty line and one at the end', '新年好\n\n爸爸\n', [3, 0, 2, 0]],
  ['a full line that ends by itself', `${'好'.repeat(21)}\n好`, [21, 1]],
  ['nothing', '', [0]],
])('breaks %s as they are printed', (_, text, lengths) => {
  const broken = lines(text)
  expect(broken.map(({ length }) => length)).toEqual(lengths)
  expect(broken.join('')).toBe(text.split('\n').join(''))
})

it.each(['👨‍👩‍👧', '👍🏽', '🇨🇳', '❤️', '😀'])('moves %s to the next line as a whole', (emoji) => {
  expect(lines('好'.repeat(21) + emoji)).toEqual(['好'.repeat(21), emoji])
})
