/*
 * Checks how a number or text becomes the badge at index 2, the default.
 */
import { expect, it } from 'vitest'
import { setTabBarCount, tabBar } from './tabBar'

it.each([
  [99, '99'],
  [100, '99+'],
  ['新', '新'],
  [0, undefined],
])('shows %s on the badge of the my tab', (text, shown) => {
  // A badge is set first, so the row with 0 proves that it goes.
  setTabBarCount({ text: 5 })
  setTabBarCount({ text })
  expect(tabBar.badges[2]).toBe(shown)
})
