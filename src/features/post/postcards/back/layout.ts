import type { TextPlace } from '@/ui'

/** Where things stand on the back of a card, in units of which it is 602 wide. */
export const size = { width: 602, height: 974 }
export const fontSize = 24
export const lineHeight = 50

export const greetingLines = 11

const text = { lineHeight, lines: greetingLines }
export const greeting: TextPlace = { x: 40, y: 222, width: 522, ...text }
export const signature: TextPlace = { x: 307, y: 770, width: 255, ...text }
export const date: TextPlace = { x: 307, y: 821.5, width: 255, ...text }

/** The ruled lines: all that the greeting may fill, and one each for signature and date. */
export const rules = Array.from({ length: greetingLines + 2 }, (_, row) => {
  const { x, width } = row < greetingLines ? greeting : signature
  return { x, width, y: 190 + lineHeight * (row + 1) }
})
