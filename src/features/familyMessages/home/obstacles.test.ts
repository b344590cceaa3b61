/*
 * Checks which obstacle is met first for a unit's terms and a kind of message, and how a plan's
 * end date is worded. Each row changes a few fields of otherwise harmless terms.
 */
import { expect, test } from 'vitest'
import { type MessageKindName, messageKinds, type UnitTerms } from '../service'
import { type Answers, passObstacles, validityOf } from './obstacles'

/**
 * No plan, but three messages left this month.
 */
const kind = { hasUserOrderNeedPay: false, lastCount: 3, intro: '', isOpen: false, status: '0' }
const times = { openTime: '', quitTime: '' }
const held = { isOpen: true, status: '1' }
const ended = { isOpen: true, status: '2' }
const usedUp = { lastCount: 0 }

/**
 * The kinds are spread into new objects on each call, so assigning `own` can't leak into another
 * row.
 */
const termsWith = (unit: Partial<UnitTerms>, name: MessageKindName, own: object): UnitTerms => {
  const terms: UnitTerms = {
    isOpen: true,
    isFree: false,
    letter: { ...kind, ...times, sendWords: 500, readSet: 'N' },
    image: { ...kind, ...times, imageNum: 9 },
    video: { ...kind, ...times, videoDuration: 60 },
    ...unit,
  }
  Object.assign(terms[name], own)
  return terms
}

const free = { isFree: true }
const plans = { type: '1' } as const
const perMessage = { type: '3' } as const

// Row "no plan" also meets planEnded, since its status is 0, but lacksPlan is checked earlier.
// With type 3 a used-up month is no obstacle here.
test.each<[string, Partial<UnitTerms>, MessageKindName, object, string]>([
  ['a closed unit', { isOpen: false }, 'letter', {}, 'closed'],
  ['a free unit', free, 'letter', {}, 'goes on'],
  ['a free unit, used up', free, 'video', usedUp, 'usedUp'],
  ['no plan', plans, 'letter', {}, 'lacksPlan'],
  ['a plan that has ended', plans, 'video', ended, 'planEnded'],
  ['a plan', plans, 'video', held, 'goes on'],
  ['a plan, used up', plans, 'letter', { ...held, ...usedUp }, 'usedUp'],
  ['photos where plans are sold', plans, 'image', {}, 'goes on'],
  ['the same, used up', plans, 'image', usedUp, 'usedUp'],
  ['a price for each, used up', perMessage, 'letter', usedUp, 'goes on'],
])('%s', (_, unit, name, own, outcome) => {
  // Each answer returns its own name, so the result shows which obstacle won. Obstacles without an
  // answer are passed over.
  const answers: Answers = {}
  for (const obstacle of ['closed', 'lacksPlan', 'planEnded', 'usedUp'] as const)
    answers[obstacle] = () => obstacle
  expect(passObstacles(termsWith(unit, name, own), messageKinds[name], answers, () => 'goes on')).toBe(
    outcome,
  )
})

// Only the part before the space is shown; a null end gives no words.
test.each([
  ['2027-12-01 00:00', '有效期至：2027-12-01'],
  [null, ''],
])('a plan that ends at %s', (quitTime, words) => {
  expect(validityOf(termsWith(plans, 'letter', { ...held, quitTime }), messageKinds.letter)).toBe(words)
})
