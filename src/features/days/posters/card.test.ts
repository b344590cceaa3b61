/*
 * Checks that past, present and coming days get the right words, and that a past day's number
 * loses its minus.
 */
import { expect, it } from 'vitest'
import { cardOf, type ToldDay } from './card'

it.each([
  [-3, '妈妈生日已经', '3'],
  [0, '妈妈生日就是今天', '0'],
  [12, '妈妈生日还有', '12'],
])('says how far a day is that comes in %i days', (dayNumber, allTitle, dayString) => {
  const day = { title: '妈妈生日', targetTime: '2024年07月06日 周六', isSolar: '1', dayNumber } as ToldDay
  expect(cardOf(day)).toMatchObject({ allTitle, dayString })
})
