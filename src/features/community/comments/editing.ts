import { signsOf } from '@/core/format'

/** The most characters of a comment. */
export const allowance = 200

const codes = /(\[[^[\]()|]+\])/

/** How long a comment is: an emoji's word in brackets is one character. */
export const charactersIn = (text: string) =>
  text.split(codes).reduce((sum, part, at) => sum + (at % 2 || part.length), 0)

export interface Edited {
  text: string
  caret: number
}

/**
 * What a comment keeps of what was typed up to the caret: what there is no room for is cut there, never at its end. A
 * text that gets shorter is left alone, also where half an emoji's word now counts for more.
 */
export function keepWithin({ text, caret }: Edited, before: string): Edited {
  if (text.length <= before.length || charactersIn(text) <= allowance) return { text, caret }
  const rest = text.slice(caret)
  let room = Math.max(allowance, charactersIn(before)) - charactersIn(rest)
  let start = ''
  for (const [at, part] of text.slice(0, caret).split(codes).entries()) {
    for (const sign of at % 2 ? [part] : signsOf(part)) {
      room -= charactersIn(sign)
      if (room >= 0) start += sign
    }
  }
  return { text: start + rest, caret: start.length }
}

export const insert = ({ text, caret }: Edited, word: string): Edited => ({
  text: text.slice(0, caret) + word + text.slice(caret),
  caret: caret + word.length,
})

/**
 * The delete key: an emoji's word goes as a whole, and so does an emoji that was typed. Empty brackets only count for a
 * word at the end of the text.
 */
export function deleteBefore({ text, caret }: Edited): Edited {
  const before = text.slice(0, caret)
  const shortest = caret === text.length ? 2 : 3
  const word = before.slice(before.lastIndexOf('['))
  const isWord = before.endsWith(']') && word.startsWith('[') && word.length >= shortest && word.length <= 5
  const gone = isWord ? word : (signsOf(before).pop() ?? '')
  const start = before.slice(0, before.length - gone.length)
  return { text: start + text.slice(caret), caret: start.length }
}
