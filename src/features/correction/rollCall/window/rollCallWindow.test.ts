/*
 * Checks the offer that a rule yields at given server times, what a tap on that offer does, and
 * which records count as taken.
 */
import { expect, it } from 'vitest'
import { readServerTime } from '@/core/server'
import { type CheckRollRule, isTaken, offerAt, tapOutcome } from './rollCallWindow'

const daily = { rollCallStarttime: '08:00', rollCallEndtime: '10:00' }
/**
 * At 12:00 this rule is past its end but before its remedy, so the offer is `start` and a tap
 * gives `tooEarly`.
 */
const remedied = { ...daily, isRemedy: 1, remedyStarttime: '14:00', remedyEndtime: '16:00' }

// The phone is in New York, where another day has begun.
it.each<[string, CheckRollRule, string, string]>([
  ['00:10', remedied, 'start', 'tooEarly'],
  ['07:59', daily, 'start', 'tooEarly'],
  ['08:00', daily, 'start', 'begin'],
  ['09:59', remedied, 'start', 'begin'],
  ['10:01', daily, 'late', 'begin'],
  ['12:00', remedied, 'start', 'tooEarly'],
  ['15:00', remedied, 'makeUp', 'askReason'],
  ['16:01', remedied, 'late', 'begin'],
])('at %s the office offers what its rule says', (time, rule, offer, outcome) => {
  const now = readServerTime(`2026-03-05 ${time}`)
  expect(offerAt(now, rule)).toBe(offer)
  // Without a record the outcome `done` cannot come up here.
  expect(tapOutcome(now, offerAt(now, rule), rule, null)).toBe(outcome)
})

it.each([
  [{ isRecord: 1, isUnusual: 0 }, true],
  [{ isRecord: 1, isUnusual: 2 }, true],
  [{ isRecord: 1, isUnusual: 1 }, false],
  [null, false],
])('today’s roll call is taken unless it was abnormal', (record, isDone) => {
  expect(isTaken(record)).toBe(isDone)
})
