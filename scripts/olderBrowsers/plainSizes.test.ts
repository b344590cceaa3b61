/*
 * Checks the replacement of single values by plainSize, then where plainSizes puts the resulting
 * rule.
 */
import postcss from 'postcss'
import { expect, test } from 'vitest'
import { plainSize, plainSizes } from './plainSizes'

// Nested comparisons go from the outside in: max(6.9rem, min(100vh - 5.4rem, 9.72rem)) leaves the
// min(), whose first choice is a sum and so needs calc().
test.each([
  ['max(12px, 0.28rem)', '0.28rem'],
  ['max(12px, var(--chosen, max(12px, 0.28rem)))', 'var(--chosen, 0.28rem)'],
  ['max(16px / var(--stretch, 1), var(--field-size, 1em))', 'var(--field-size, 1em)'],
  ['max(6.9rem, min(100vh - 5.4rem, 9.72rem))', 'calc(100vh - 5.4rem)'],
  ['max(var(--size), calc(var(--reading-size) * 1.28))', 'calc(var(--reading-size) * 1.28)'],
  ['20px 16px calc(20px + env(safe-area-inset-bottom, 4px))', '20px 16px calc(20px + 4px)'],
  ['env(safe-area-inset-top)', '0px'],
  ['repeat(2, minmax(0, 1fr))', 'repeat(2, minmax(0, 1fr))'],
])('an old browser reads %s as %s', (value, plain) => {
  expect(plainSize(value)).toBe(plain)
})

test('a plain size follows its own rule, so that later ones still count', async () => {
  const styles = 'a{top:0;width:min(1px,2px)}a{width:3px}'
  const { css } = await postcss([plainSizes()]).process(styles, { from: undefined })
  // The copy holds just the width, since top has no comparison. Placed after a{width:3px} it would
  // win over it.
  expect(css).toBe('a{top:0;width:min(1px,2px)}@supports not (top: max(0px, 0px)){a{width:1px}}a{width:3px}')
})
