/*
 * Decides what stays of a typed greeting or signature, and tells people when a limit is met.
 * Letters are limited first, by cutting; then the greeting's lines are measured, and too many
 * bring back the text from before.
 */
import { showToast } from '@/core/notices'
import { keepTyped, type Typed } from '@/features/post/letters'
import { device } from '@/platform/device'
import { linesOfGreeting } from './composeBack'
import { greetingLines } from './layout'

export const mostLetters = 150
const mostInSignature = 10

/** On an iPhone a line end takes two. */
const roomFor = (text: string) => mostLetters - (device.platform === 'ios' ? text.split('\n').length - 1 : 0)

function keepUpTo(most: number, typed: Typed, before: string, room = most) {
  const kept = keepTyped(typed, before, room, 'asTyped')
  const hasGrown = typed.text.length > before.length
  // Reaching the limit is enough for the notice, but deleting from a full text gives none.
  if (hasGrown && kept.text.length >= room) showToast(`最多输入${most}个字符`)
  return kept
}

export const keepSignature = (typed: Typed, before: string) => keepUpTo(mostInSignature, typed, before)

/** What would begin another line than the card has is not taken at all. */
export function keepGreeting(typed: Typed, before: string): Typed {
  const kept = keepUpTo(mostLetters, typed, before, roomFor(typed.text))
  const lines = linesOfGreeting(kept.text)
  // A greeting that already had too many lines may still be changed, as long as it gets no more.
  if (lines <= greetingLines || lines <= linesOfGreeting(before)) return kept
  showToast(`内容输入最多${greetingLines}行`)
  // The caret goes back by what was added: 103 letters after 100, with the caret at 53, give 50.
  return { text: before, caret: Math.max(0, typed.caret - (typed.text.length - before.length)) }
}
