import { signsOf, utf16toEntities } from '@/core/format'
import { device } from '@/platform/device'

/**
 * Emoji are left out of a letter, or kept: counted as the reference by which the service of printed letters knows them,
 * or as they are typed.
 */
export type EmojiRule = 'without' | 'counted' | 'asTyped'

/** How many characters of its package a printed letter uses; from an iPhone a line end takes two. */
export function lettersIn(text: string, rule: EmojiRule = 'counted') {
  if (rule === 'asTyped') return text.length
  return utf16toEntities(text).length + (device.platform === 'ios' ? text.split('\n').length - 1 : 0)
}

/**
 * With the joiners that hold an emoji together, which would be left behind unseen. Rare characters, as some names have
 * them, are stored like emoji, and stay.
 */
const emoji = /(?!\p{Script=Han})[\uD800-\uDFFF\u{10000}-\u{10FFFF}](?:\u200D|\uFE0F)*/gu

/** As much of the beginning as there is room for. */
function beginning(text: string, room: number, rule: EmojiRule) {
  if (lettersIn(text, rule) <= room) return text
  let end = 0
  for (const sign of signsOf(text)) {
    room -= lettersIn(sign, rule)
    if (room < 0) break
    end += sign.length
  }
  return text.slice(0, end)
}

export interface Typed {
  text: string
  caret: number
}

/**
 * What a field keeps of what was typed up to the caret. Where the letter gets too long, it is the new words that are
 * cut, never the letter's end. One that was too long already, for another package, can only get shorter.
 */
export function keepTyped(typed: Typed, before: string, max: number, rule: EmojiRule): Typed {
  const clean = (part: string) => (rule === 'without' ? part.replace(emoji, '') : part)
  const rest = clean(typed.text.slice(typed.caret))
  const room = Math.max(max, lettersIn(before, rule)) - lettersIn(rest, rule)
  const start = beginning(clean(typed.text.slice(0, typed.caret)), room, rule)
  return { text: start + rest, caret: start.length }
}
