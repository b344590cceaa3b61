/*
 * Checks what a field keeps of typed text under each emoji rule, and how length is counted on
 * either platform. The helper writes the caret into the text as a sign, so that one string shows
 * both what was kept and where the caret went.
 */
import { afterEach, expect, it } from 'vitest'
import { device } from '@/platform/device'
import { type EmojiRule, keepTyped, lettersIn } from './letterText'

// The platform is shared by the whole module, so a test that sets it to 'ios' would change those
// after it.
afterEach(() => {
  device.platform = 'android'
})

/** "|" is the caret. */
function type(text: string, { before = '', max = 10, rule = 'without' as EmojiRule } = {}) {
  const kept = keepTyped({ text: text.replace('|', ''), caret: text.indexOf('|') }, before, max, rule)
  return `${kept.text.slice(0, kept.caret)}|${kept.text.slice(kept.caret)}`
}

// The calls to type run while this table is built, before any test or afterEach. Where emoji are
// counted, one takes the nine signs of its reference: 1 + 9 + 1 is 11, and a second would make 20,
// over 19.
it.each([
  ['leaves a letter that fits as it is', type('一二 三|四'), '一二 三|四'],
  ['cuts what goes beyond the end', type('1234567890ab|'), '1234567890|'],
  [
    'cuts what is put into a full letter, and not its end',
    type('12ab|34567890', { before: '1234567890' }),
    '12|34567890',
  ],
  ['drops emoji before it cuts', type('12345😀👨‍👩‍👧67890|'), '1234567890|'],
  ['keeps the rare characters of names, and counts their references', type('李😀𬎆1|'), '李𬎆|'],
  [
    'lets a letter that is too long get shorter',
    type('1234567890a|', { before: '1234567890ab' }),
    '1234567890a|',
  ],
  ['but not longer', type('1234567890abc|', { before: '1234567890ab' }), '1234567890ab|'],
  ['keeps emoji whole where they count as typed', type('1😀2😀|', { max: 5, rule: 'asTyped' }), '1😀2|'],
  ['keeps or drops a family as a whole', type('12👨‍👩‍👧|', { max: 7, rule: 'asTyped' }), '12|'],
  ['keeps emoji whole where they are counted', type('1😀2😀|', { max: 19, rule: 'counted' }), '1😀2|'],
])('%s', (_, kept, expected) => {
  expect(kept).toBe(expected)
})

it('counts a line end twice on an iPhone, and cuts accordingly', () => {
  const text = '12\n45\n7890'
  expect([lettersIn(text), type(`${text}|`)]).toEqual([10, `${text}|`])
  device.platform = 'ios'
  // Two line ends make 12 of 10, so the last two letters go: 2 + 2 + 2 + 2 + 2 is 10.
  expect([lettersIn(text), type(`${text}|`)]).toEqual([12, '12\n45\n78|'])
})
