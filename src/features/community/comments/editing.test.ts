/*
 * Pins down how comments are counted, cut and deleted from when emoji are words in brackets. The
 * texts sit right at the allowance, where one character decides.
 */
import { expect, it } from 'vitest'
import { allowance, charactersIn, deleteBefore, keepWithin } from './editing'

const full = '好'.repeat(allowance)

it.each([
  [`${'好'.repeat(199)}[微笑]`, 200],
  [full, 200],
  ['[微笑][爱心]', 2],
  ['[没写完', 4],
  ['[]()', 4],
])('counts an emoji as one character: %s', (text, characters) => expect(charactersIn(text)).toBe(characters))

// In the second case 199 characters behind the caret leave room for one, so 插 stays and 入 goes.
// The joined family emoji counts as several and is dropped whole.
it('takes no more than there is room for, and never cuts what stands behind the caret', () => {
  const keep = (start: string, rest: string, before: string) =>
    keepWithin({ text: start + rest, caret: start.length }, before).text
  expect(keep(`${full}多`, '', full)).toBe(full)
  expect(keep('插入', full.slice(1), full.slice(1))).toBe(`插${full.slice(1)}`)
  expect(keep(`${full.slice(1)}[微笑]`, '', full.slice(1))).toBe(`${full.slice(1)}[微笑]`)
  expect(keep(`${full.slice(1)}👨‍👩‍👧`, '', full.slice(1))).toBe(full.slice(1))
})

// Without its bracket the word counts as three, which lifts the total from 200 to 202, yet the
// text itself became shorter.
it('leaves words alone when a deleted bracket makes them count for more', () => {
  const before = `${full.slice(1)}[微笑]`
  const typed = { text: before.replace('[', ''), caret: full.length - 1 }
  expect(keepWithin(typed, before)).toEqual(typed)
})

// The bar marks the caret. A word goes whole up to five characters, brackets included, so the six
// of [太长的词] lose just the last.
it.each([
  ['一个[微笑]|', '一个|'],
  ['[微笑]好|', '[微笑]|'],
  ['[太长的词]|', '[太长的词|'],
  ['没有]|', '没有|'],
  ['好[]|', '好|'],
  ['好[]|的', '好[|的'],
  ['好[赞]|的', '好|的'],
  ['好👍🏽|', '好|'],
  ['|好', '|好'],
])('the delete key makes "%s" into "%s"', (from, to) => {
  const read = (marked: string) => ({ text: marked.replace('|', ''), caret: marked.indexOf('|') })
  expect(deleteBefore(read(from))).toEqual(read(to))
})
