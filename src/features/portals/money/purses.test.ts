/*
 * Checks that 1 means both accounts and that unknown or missing codes keep the earlier ones.
 */
import { expect, it } from 'vitest'
import { pursesOf } from './purses'

it.each([
  [['1'], ['VIDEO', 'VOICE']],
  [
    [2, '3'],
    ['VIDEO', 'VOICE'],
  ],
  [['3', '9'], ['VOICE']],
  [['9'], ['VIDEO']],
  [[], ['VIDEO']],
])('shows for the codes %j the accounts %j', (codes, purses) => {
  expect(pursesOf(codes, ['VIDEO'])).toEqual(purses)
})
