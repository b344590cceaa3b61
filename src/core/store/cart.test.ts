import { beforeEach, expect, it } from 'vitest'
import { store } from '.'
import type { CartLine, Goods } from './records'

const goods = (id: string, more: Partial<Goods> = {}): Goods => ({
  id,
  goodsId: id,
  name: '信纸',
  price: 2.5,
  amount: 0,
  ...more,
})
const line = (id: string, more: Partial<CartLine> = {}): CartLine => ({
  ...goods(id),
  amount: 1,
  allPrice: 2.5,
  checked: true,
  status: 1,
  ...more,
})

beforeEach(() => store.resetState())

it('counts goods added to a placed order up and down', () => {
  store.addPorductsCart({ porduct: goods('a') })
  expect(store.cartList[0]).toMatchObject({ amount: 1, allPrice: 2.5, checked: true, isAmend: true })
  store.addPorductsCart({ porduct: goods('a') })
  expect(store.cartList).toMatchObject([{ amount: 2, allPrice: 5 }])
  store.removePorductCart({ porduct: goods('a') })
  store.removePorductCart({ porduct: goods('a') })
  store.removePorductCart({ porduct: goods('a') })
  expect(store.cartList).toEqual([])
})

it('ticks the tapped line and not another of the same name', () => {
  store.cartList = [line('a'), line('b')]
  store.checkCartItem({ porduct: { goodsId: 'b' } })
  expect(store.cartList.map((each) => each.checked)).toEqual([true, false])
})

it('groups goods by category with the amounts of the cart, lapsed lines left out', () => {
  store.cartList = [line('1', { amount: 3, isAmend: true }), line('2', { status: 0, amount: 5 })]
  const rows = [
    goods('1', { parentCategory: '书', childCategory: '小说' }),
    goods('2', { parentCategory: '文具', childCategory: '笔' }),
    goods('3', { parentCategory: '书', childCategory: '法律' }),
    goods('4', { parentCategory: '书', childCategory: '小说' }),
  ]
  store.allProductsStore({ productsList: rows })
  const shown = store.productsList.map((parent) => [
    parent.parentCategory,
    ...parent.foods.map((child) => [child.childCategory, ...child.foods.map((each) => each.id)]),
  ])
  expect(shown).toEqual([
    ['书', ['小说', '1', '4'], ['法律', '3']],
    ['文具', ['笔', '2']],
  ])
  expect(rows.map((row) => row.amount)).toEqual([3, 0, 0, 0])

  store.allProductsStore({ productsList: [goods('4')], classify: true })
  expect([store.productsList.length, store.oldProductsList.length]).toEqual([2, 1])
  store.listAddPorductsCart({ porduct: store.oldProductsList[0]! })
  expect(store.productsList[0]!.foods[0]!.foods[1]!.amount).toBe(1)
})

it('hands over a cart without a price as free of charge', () => {
  const nothing = { discountCost: 0, totalCount: 0, goodsDiscountCost: 0, discountsPrice: 0 }
  const totals = { ...nothing, money: Number.NaN, discountsAllPrice: 0, goodsAdditionalPostage: 0 }
  store.selectPorductsCart({
    porducts: { ...totals, selectPorductsList: [line('a')], selectPorductsListParam: [] },
  })
  expect(store.selectPorducts).toMatchObject({ list: [{ id: 'a' }], total: { money: 0, totalCount: 0 } })
})
