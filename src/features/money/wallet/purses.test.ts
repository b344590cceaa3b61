/*
 * Checks which accounts the codes of a family's units choose, whether these come as numbers or as
 * text. Codes that tell nothing keep the accounts from before, here `VIDEO`.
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

it.each([
  [['5', '6'], ['VIDEO', 'VOICE'], []],
  [['6'], ['VOICE'], []],
  [['4', '2'], ['VIDEO'], ['VIDEO']],
])(
  'shows for the higher codes %j the accounts %j, and %j on a page that knows none',
  (codes, known, unknown) => {
    // Nothing is known before, so an empty list shows that the higher codes were ignored.
    expect([pursesOf(codes, [], true), pursesOf(codes, [])]).toEqual([known, unknown])
  },
)
