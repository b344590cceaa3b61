/*
 * Runs the cart, list and order operations against each other on the shared state. The helpers
 * wrap each request, so a test reads as the steps of a customer, and the first account is the
 * caller unless another is given. What a request changed is checked by asking the cart or the list
 * again, not by looking into the stored state.
 */
import { beforeEach, expect, test } from 'vitest'
import '../letterOrders/demo'
import type { Call, Data, Operation } from '../../server/operations'
import { actions } from '../../server/panelAction'
import { reset } from '../../server/state'
import { accounts } from '../../world/people'
import orders from '../letterOrders/operations'
import carts from './carts'
import list from './goodsList'

// Stock, carts and prices are shared by all tests, so each must start from fresh state.
beforeEach(reset)
const ask = (operation: Operation | undefined, data: Data = {}, caller = accounts[0]!) =>
  operation!({ data, caller, server: '/server/' } as Call) as Data

/**
 * Spread into a request, this chooses the second cart; without it the first is meant.
 */
const books = { type: 2 }
const cart = (which: Data = {}, caller?: (typeof accounts)[0]): Data[] =>
  ask(carts.shopCartGoodsList, { data: which }, caller).result.data
const save = (goodsId: string, amount: number, which: Data = {}) =>
  ask(carts.shopSaveGoods, { goodsId, amount, ...which })

/**
 * Leaves the page empty in order to get the whole list, which inShop needs to find its goods
 * wherever they stand.
 */
const goods = (wish: Data = {}): Data[] =>
  ask(list.shopGoodsList, { page: { pageNo: '', pageSize: '' }, data: { status: '1', ...wish } }).result.data
/**
 * Gives undefined for goods off sale, in spite of the exclamation mark; a test below relies on
 * that.
 */
const inShop = (goodsId: string) => goods().find(({ id }) => id === goodsId)!

const place = (lines: Data[], wish: Data = {}): string =>
  ask(orders.addShopOrder, {
    addressId: 'address-1',
    sendType: 'post-express',
    tmShopCart: lines.map(({ id, goodsId, amount }) => ({ id, goodsId, amount })),
    ...wish,
  }).result

/** Three are left. */
const scarce = 'goods-17'

test('a goods has one line in each of the two carts, of no more than there are', () => {
  save(scarce, 1)
  // Replaces the 1 by 2, hence a single line and 22 * 2 = 44 below.
  save(scarce, 2)
  save(scarce, 3, books)
  expect(() => save(scarce, 4)).toThrow()
  expect(() => save('goods-20', 1)).toThrow()
  expect(cart()).toMatchObject([{ goodsId: scarce, amount: 2, status: 1, allPrice: 44 }])
  expect(cart(books)).toMatchObject([{ amount: 3 }])
})

test('what is ordered leaves its cart and the stock at once, and comes back into the stock when cancelled', () => {
  save(scarce, 3, books)
  save('goods-3', 1, books)
  save('goods-3', 1)
  const { sales } = inShop(scarce)
  // The first line saved in this cart, so the scarce goods.
  const [line] = cart(books)

  expect(() => place([line!], { addressId: 'address-9' })).toThrow()
  // A refused order must not empty the cart, so both lines are still there.
  expect(cart(books)).toHaveLength(2)
  const id = place([line!])
  // Only the ordered line goes; the same goods in the other cart are untouched.
  expect([cart(books), cart()]).toMatchObject([[{ goodsId: 'goods-3' }], [{ goodsId: 'goods-3' }]])
  // All 3 are sold, which is why ordering the same line again has to fail.
  expect(inShop(scarce)).toMatchObject({ stock: 0, sales: sales + 3 })
  expect(() => place([line!])).toThrow()

  // Cancelling takes back the sales as well as the stock.
  ask(orders.cancelPostOrder, { id })
  expect(inShop(scarce)).toMatchObject({ stock: 3, sales })
})

test('what goes off sale lies in the cart for people to see, and is neither listed nor sold', () => {
  save(scarce, 1)
  // The action picks goods from the cart, and with a single line there it can only be the scarce
  // one.
  actions.get('商城：购物车商品下架')!({ account: accounts[0]!, server: '/server/' })
  const [line] = cart()
  expect(line).toMatchObject({ goodsId: scarce, status: 0 })
  expect(inShop(scarce)).toBeUndefined()
  expect(() => place([line!])).toThrow()
})

test("nobody changes another family's cart", () => {
  save('goods-3', 1)
  const [{ id }] = cart() as [Data]
  // Carts tell families apart by the account's id, so a changed id is enough for another family.
  const other = { ...accounts[0]!, id: 'another' }
  // Deleting passes over a foreign line silently, while changing it answers with a refusal.
  ask(carts.shopDelGoods, { body: [id] }, other)
  expect(ask(carts.shopUpdateGoods, { id, amount: 5 }, other).status).toBe(0)
  expect(cart()).toMatchObject([{ amount: 1 }])
  expect(cart({}, other)).toEqual([])
})

test('lists the goods as the tabs ask, and the categories in the order of the goods', () => {
  const parents = [...new Set(goods().map(({ parentCategory }) => parentCategory))]
  expect(ask(list.shopClassifyList).result).toEqual(parents.map((name) => ({ name })))
  const prices = goods({ parentName: '书籍', goodsSort: 'goods.price desc' }).map(({ price }) => price)
  // Sorts a copy, since sorting in place would compare the list with itself.
  expect(prices).toEqual([...prices].sort((a, b) => b - a))
  expect(prices.length).toBeLessThan(goods().length)
})
