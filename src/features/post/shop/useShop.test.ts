/*
 * Checks that shops taking turns in one store don't show each other's goods or counts. Goods are
 * answered by hand, so that a test can let the earlier question end last, while categories and
 * cart answer by themselves. Pages are told apart by family, shop type and category.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { api } from '@/core/server'
import { type CartLine, type Goods, store } from '@/core/store'
import { isLapsed } from './shopCart'
import { useShop } from './useShop'

const goods = (name: string) =>
  ({ id: name, name, price: 1, parentCategory: name, childCategory: '' }) as Goods

/** Ends a question for goods, in the order in which they were asked. */
const answers: ((names: string[]) => void)[] = []
vi.spyOn(api.shop, 'shopGoodsList').mockImplementation(
  () =>
    new Promise((end) =>
      answers.push((names) => end({ status: 1, result: { data: names.map(goods), pageCount: 1 } } as never)),
    ),
)
vi.spyOn(api.shop, 'shopClassifyList').mockResolvedValue({ status: 1, result: [] } as never)
// The shop type is read at the moment of the call, so the count tells which shop's cart was asked
// for: 2 for `index`, 5 otherwise.
vi.spyOn(api.shop, 'shopCartGoodsList').mockImplementation(async () => {
  const amount = store.shopType === 'index' ? 2 : 5
  const line = { id: 'line', goodsId: 'book', amount, status: 1, checked: true }
  return { status: 1, result: { data: [line] } } as never
})

// The id is part of the name of the opened shop, and a cart answer is dropped when it has changed.
beforeEach(() => {
  store.familyinfo = { id: 'family-1' }
})

const shown = () =>
  store.productsList.flatMap(({ foods }) => foods[0]!.foods.map(({ name, amount }) => `${name} ${amount}`))

it('shows in each shop its own goods and counts, however late the other one is answered', async () => {
  const [books, all] = [useShop({ category: '书籍' }), useShop()]
  store.shopType = 'index'
  const late = books.open()
  store.shopType = 'home'
  const inTime = all.open()
  answers[1]!(['book', 'stamps'])
  await inTime
  answers[0]!(['book'])
  await late
  expect([all.shop.state.value, shown()]).toEqual(['ready', ['book 5', 'stamps 0']])

  store.shopType = 'index'
  const again = books.open()
  // Another shop was opened in between, so `open` clears the record first, and the old goods don't
  // pass for this shop's.
  expect(books.shop.state.value).toBe('loading')
  answers[2]!(['book'])
  await again
  expect([books.shop.state.value, shown()]).toEqual(['ready', ['book 2']])
})

// A missing status becomes NaN, which is not 1 either, so that line has lapsed too.
it.each([
  [1, false],
  ['1', false],
  [0, true],
  [undefined, true],
])('a line of the cart whose status is %j has lapsed: %s', (status, hasLapsed) =>
  expect(isLapsed({ status } as CartLine)).toBe(hasLapsed),
)
