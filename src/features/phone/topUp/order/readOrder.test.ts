/*
 * Checks that one query gives the right order and lines for both ways of topping up.
 */
import { expect, it } from 'vitest'
import { readOrder } from './readOrder'

const query = {
  id: 'offer-1',
  parId: 'par-1',
  price: '100',
  practicalValue: '95',
  discountAmount: '5',
  videoPrice: '85',
  voicePrice: '20',
}
const credits = { videoAmount: '85', voiceAmount: '20', letterAmount: 0 }

it.each([
  ['an amount', false, { amount: '100.00', discountAmount: '5.00', parId: 'par-1' }, ['¥ 105.00']],
  ['a pushed offer', true, { valueId: 'offer-1' }, []],
])('%s is ordered for the accounts that its lines name', (_, isPushed, own, total) => {
  const { wish, facts } = readOrder(query, isPushed)
  // The price is what is paid, 95, not the face value of 100. Only the ordinary amount has a
  // total, 100 + 5 = 105.
  expect(wish).toEqual({ ...own, ...credits, price: 95 })
  expect(facts.flatMap((fact) => (fact ? fact.value : []))).toEqual([
    '¥ 100.00',
    '¥ 85',
    '¥ 20',
    ...total,
    '¥ 95.00',
  ])
})
