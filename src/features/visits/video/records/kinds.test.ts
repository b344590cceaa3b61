/*
 * Pins down which values of the expiry flag still leave an accepted prison booking cancellable,
 * texts included.
 */
import { expect, test } from 'vitest'
import { kinds } from './kinds'

test.each([
  [undefined, true],
  [false, true],
  ['0', true],
  ['N', true],
  [true, false],
  ['1', false],
  ['Y', false],
])('a call that was accepted, and has `isExpired` %j, can be cancelled: %s', (isExpired, can) =>
  expect(kinds.prison.canCancel('Y', isExpired)).toBe(can),
)
