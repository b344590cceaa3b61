/*
 * Tests the cart from its totals through its changes to the checkout. The server is played by the
 * array `cart`: the mocked calls read and write it, while the code under test fills `store`. A
 * test therefore sets `cart`, calls `readCart` or `choose` to bring it into the store, makes a
 * change, and compares the two sides.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { api } from '@/core/server'
import { type CartLine, store } from '@/core/store'
import { confirmCart, countGoods, markLines, readCart } from '../shopCart'
import { cartPrice, chosenLines, dueOf } from './cartPrice'
import { renewGoods } from './renewGoods'

const line = (id: string, more: Partial<CartLine> = {}): CartLine => ({
  id: `line-${id}`,
  goodsId: id,
  name: `《${id}》`,
  price: 10,
  amount: 1,
  allPrice: 10,
  checked: true,
  status: 1,
  ...more,
})

/** The cart on the server. */
let cart: CartLine[]
const update = vi.spyOn(api.shop, 'shopUpdateGoods')
const list = vi.spyOn(api.shop, 'shopCartGoodsList')
const save = vi.spyOn(api.shop, 'shopSaveGoods')
const broken = { errMsg: 'no connection' }
/**
 * Copies of the lines, so that a change the store makes in sight cannot reach the server's cart by
 * a shared object.
 */
const copy = () => cart.map((one) => ({ ...one }))

beforeEach(() => {
  store.resetState()
  store.familyinfo = { id: 'family-1' }
  cart = [line('a'), line('b')]
  list.mockReset().mockImplementation(async () => ({ status: 1, result: { data: copy() } }) as never)
  // A mark travels as text, of which '1' alone means ticked, and is then the one field that is
  // written. Any other change is merged into the line as it comes. An unknown `id` makes the call
  // fail.
  update.mockReset().mockImplementation(async ({ id, ...change }) => {
    const own = cart.find((one) => one.id === id)!
    Object.assign(own, 'checked' in change ? { checked: change.checked === '1' } : change)
    return { status: 1 } as never
  })
})

describe('the totals', () => {
  // In the last case `money` is 204 + 10 = 214. The second line's discount price of 0 counts as
  // none, so it adds its full 10 to `discountCost`: 165 + 10 = 175. `goodsDiscountCost` takes in
  // the discounted line alone, 165. With postage of 3 + 0.1, 178.1 is due. The case before it
  // needs rounding, as 0.1 + 0.2 already gives 0.30000000000000004.
  it.each<[string, CartLine[], object, number]>([
    ['an empty cart', [], { money: 0, discountCost: 0, totalCount: 0, discountsAllPrice: 0 }, 0],
    [
      'prices that no computer adds exactly',
      [line('a', { allPrice: 0.1 }), line('b', { allPrice: 0.2 }), line('c', { allPrice: 1.15 })],
      { money: 1.45, discountCost: 1.45, goodsDiscountCost: 0 },
      1.45,
    ],
    [
      'one line at a discount, and postage',
      [
        line('a', { amount: 3, allPrice: 204, allDiscountPrice: 165, additionalPostage: 3 }),
        line('b', { allDiscountPrice: 0, additionalPostage: 0.1 }),
      ],
      { money: 214, discountCost: 175, goodsDiscountCost: 165, goodsAdditionalPostage: 3.1, totalCount: 4 },
      178.1,
    ],
  ])('add up %s', (_, lines, totals, due) => {
    const priced = cartPrice(lines)
    expect(priced).toMatchObject(totals)
    expect(dueOf(priced)).toBe(due)
  })

  it('leave out what is not ticked and what is not sold any more', () => {
    const lines = [line('a'), line('b', { checked: false }), line('c', { status: 0 })]
    expect(cartPrice(chosenLines(lines)).selectPorductsListParam).toEqual([
      { id: 'line-a', goodsId: 'a', amount: 1 },
    ])
  })
})

describe('a change of the cart', () => {
  const marks = () => store.cartList.map(({ checked }) => checked)
  /** As a server may write a mark. */
  const marked = (checked: unknown) => line('a', { checked: checked as boolean })

  it('reads the marks in every form, and takes a line without one for ticked', async () => {
    cart = [undefined, null, true, '1', 1, false, '0', 0].map(marked)
    await readCart()
    expect(marks()).toEqual([true, true, true, true, true, false, false, false])
  })

  it('adds one to an amount that the server writes as a text', async () => {
    cart = [line('a', { amount: '1', status: '1' } as object)]
    await readCart()
    // Were the amount still a text, adding 1 would make it '11'.
    await countGoods(store.cartList[0]!, 1)
    expect(store.cartList).toMatchObject([{ amount: 2, status: 1 }])
  })

  it.each([undefined, '0'])(
    'that adds other goods ticks them, whose new line has the mark %s',
    async (mark) => {
      cart = []
      await readCart()
      save.mockImplementationOnce(async () => {
        cart = [marked(mark)]
        return { status: 1 } as never
      })
      // An amount of 0 stands for goods that are not in the cart yet, so this goes through
      // `shopSaveGoods`.
      expect(await countGoods({ ...line('a'), amount: 0 }, 1)).toBe(true)
      // The tick is sent even for a line without a mark, which `readCart` shows as ticked anyway.
      expect(update.mock.calls).toEqual([[{ id: 'line-a', goodsId: 'a', checked: '1' }]])
      expect(marks()).toEqual([true])
    },
  )

  it('is not undone in sight by the answer to an earlier one', async () => {
    await readCart()
    let arrive = () => {}
    const onWay = new Promise<void>((end) => {
      arrive = end
    })
    const first = markLines([store.cartList[0]!], false)
    update.mockImplementationOnce(async () => {
      await onWay
      cart[1]!.checked = false
      return { status: 1 } as never
    })
    const second = markLines([store.cartList[1]!], false)
    // Lets the first change run on as far as it can while the second still waits for `arrive`.
    await new Promise((wake) => setTimeout(wake))
    // The one call of the list is that of `readCart`. A second one by now would bring back line b
    // as ticked, since the server has not unticked it yet.
    expect([marks(), list.mock.calls.length]).toEqual([[false, false], 1])
    arrive()
    expect(await Promise.all([first, second])).toEqual([true, true])
    expect(marks()).toEqual([false, false])
  })

  it('that adds one of what is not ticked ticks it, and adds none when it cannot be ticked', async () => {
    cart = [line('a', { checked: false })]
    await readCart()
    // Just the first update fails, and that is the tick: the amount must stay 1, or one would be
    // added to a line that is not ticked.
    update.mockRejectedValueOnce(broken)
    expect(await countGoods(store.cartList[0]!, 1)).toBe(false)
    expect(store.cartList).toMatchObject([{ checked: false, amount: 1 }])
    expect(await countGoods(store.cartList[0]!, 1)).toBe(true)
    expect(cart).toMatchObject([{ checked: true, amount: 2 }])
  })

  it('ticks nothing that has gone off sale, which the server might refuse', async () => {
    cart = [line('a', { checked: false }), line('b', { checked: false, status: 0 })]
    await readCart()
    await markLines(store.cartList, true)
    expect(update.mock.calls).toEqual([[{ id: 'line-a', goodsId: 'a', checked: '1' }]])
  })

  it('counts as made when only its answer is lost', async () => {
    await readCart()
    update.mockImplementationOnce(async () => {
      // The server has made the change before the call fails, so the cart read afterwards shows
      // the wanted amount of 2.
      cart[0]!.amount = 2
      throw broken
    })
    expect(await countGoods(store.cartList[0]!, 1)).toBe(true)
  })

  it('that fails leaves what the cart holds, also without a connection, and nobody goes on with it', async () => {
    await readCart()
    // These refuse every call until `beforeEach` resets them, so the true state cannot be read
    // again either.
    update.mockRejectedValue(broken)
    list.mockRejectedValue(broken)
    const changes = [markLines([store.cartList[0]!], false), countGoods(store.cartList[1]!, 1)]
    // Nothing has been awaited yet: the store shows both changes at once, and takes them back when
    // they fail.
    expect(store.cartList).toMatchObject([{ checked: false }, { amount: 2 }])
    await expect(confirmCart()).rejects.toBe(broken)
    expect(await Promise.all(changes)).toEqual([false, false])
    expect(store.cartList).toEqual(cart)
  })
})

describe('in the checkout', () => {
  // Puts both lines into the checkout as they are now, 10 each and 20 in all; later changes of
  // `cart` do not touch them.
  const choose = () => store.selectPorductsCart({ porducts: cartPrice(copy()) })

  it('goods cost what the cart says by then, and only the chosen ones', async () => {
    choose()
    // The total becomes 24 + 10 = 34. Line b still counts though its tick is gone, because it was
    // chosen before; line c was not, and stays out.
    cart = [line('a', { amount: 2, allPrice: 24 }), line('b', { checked: false }), line('c')]
    expect(await renewGoods(false)).toBeUndefined()
    expect(store.selectPorducts).toMatchObject({
      selectPorductsListParam: [{ goodsId: 'a', amount: 2 }, { goodsId: 'b' }],
      total: { money: 34 },
    })
  })

  it('goods that may be ordered are not missed in the cart, and cost what it says while they lie there', async () => {
    choose()
    cart = []
    expect(await renewGoods(true)).toBeUndefined()
    // With no line to go by, the goods keep the prices they were chosen at, 10 + 10. Once the
    // lines are back, b costs 12 and the total is 22.
    expect(store.selectPorducts.total?.money).toBe(20)
    cart = [line('a'), line('b', { allPrice: 12 })]
    expect(await renewGoods(true)).toBeUndefined()
    expect(store.selectPorducts.total?.money).toBe(22)
  })

  it('goods that were chosen meanwhile are not replaced by those of a checkout that people have left', async () => {
    choose()
    // Not awaited, so the next choice is in the store before the answer for this one arrives.
    const late = renewGoods(false)
    store.selectPorductsCart({ porducts: cartPrice([line('b')]) })
    await late
    expect(store.selectPorducts.list).toMatchObject([{ goodsId: 'b' }])
  })

  // Each row gives what has become of line b, with `undefined` for a line that is gone. Stock is
  // held against the amount: 2 left are too few for 3.
  it.each([
    ['已不在购物车中', undefined],
    ['已下架', { status: 0 }],
    ['已售完', { stock: 0 }],
    ['只剩2件', { stock: 2, amount: 3 }],
  ])('people read of goods: %s', async (why, now) => {
    choose()
    cart = now ? [line('a'), line('b', now)] : [line('a')]
    expect(await renewGoods(false)).toEqual({ what: '《b》', why })
    // The goods in question stay in the checkout; the result merely names them and says why.
    expect(store.selectPorducts.list).toHaveLength(2)
  })
})
