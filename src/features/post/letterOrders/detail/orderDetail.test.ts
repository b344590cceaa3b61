/*
 * Checks the rows that `costsOf` bills, the coupon's share and the rule for changing an address.
 * The first test spreads its own fields over one base order, while the second mocks `askResult`
 * and goes through `readDetail`, so that codes sent as texts are turned into numbers on the way.
 */
import { expect, it, vi } from 'vitest'
import { askResult, endpointTable } from '@/core/server'
import { canChangeAddress, costsOf, couponOf, readDetail, type ShownOrder } from './orderDetail'

vi.mock('@/core/server', async (original) => ({ ...(await original<object>()), askResult: vi.fn() }))

const fees = { emailPhotoCost: 5, emailNumCost: 2, emailPhotoWriteCost: 3.5, goodsPrice: 0, postage: 5 }
const discounts = [
  { discountType: 'PHOTO', originalPrice: 5, discountPrice: 4 },
  { discountType: 'LETTER_NUM', originalPrice: 2, discountPrice: 1 },
  { discountType: 'COUPON', originalPrice: 20, discountPrice: 17 },
]
const order = { orderType: 1, orderWrite: 0, ...fees } as unknown as ShownOrder
/**
 * Joins each row to one text; `filter(Boolean)` drops `former` where it is NaN or 0, as in a row
 * without a discount.
 */
const bill = (own: object, reduced: object[] = discounts) =>
  costsOf({ ...order, ...own }, reduced as typeof discounts).map(({ label, value, former }) =>
    [label, value, former].filter(Boolean).join(' '),
  )

it('bills what an order is made of, with what a discount takes off', () => {
  const post = ['邮递费用 ￥5.00', '附加费用 ￥0.00']
  const photos = '照片费用 ￥4.00 ￥5.00'
  expect(bill({})).toEqual([photos, '信件费用 ￥1.00 ￥2.00', '模板费用 ￥0.00', ...post])
  expect(bill({ orderWrite: 1 })).toEqual([photos, '信件费用 ￥3.50', '模板费用 ￥0.00', ...post])
  expect(bill({ orderType: 3, goodsPrice: 12 })).toEqual(['商品费用 ￥12.00', ...post])
  expect(bill({ goodsPrice: 12 })).toContain('商品费用 ￥12.00')
  // Each of these becomes 0 through `Number`, so the freight price is billed instead.
  for (const postage of [0, '0.00', null])
    expect(bill({ postage, freightPrice: 6 })).toContain('邮递费用 ￥6.00')
  // The text '0.00' is truthy, yet it must neither add a row for goods nor count as a reduced
  // price.
  expect(bill({ goodsPrice: '0.00' }, [{ discountType: 'PHOTO', discountPrice: '0.00' }])).toEqual([
    '照片费用 ￥5.00',
    '信件费用 ￥2.00',
    '模板费用 ￥0.00',
    ...post,
  ])
  // 20 before the coupon less 17 after it.
  expect(couponOf(discounts)).toBe(3)
})

it('bills photographed pages, and has their address changed, also when codes come as texts', async () => {
  const codes = { orderWrite: '1', orderStatus: '2', printStatus: '0', isDownload: '0', modifyCount: '1' }
  vi.mocked(askResult).mockImplementation(async (endpoint) =>
    endpoint === endpointTable.maildetail2 ? { ...fees, ...codes } : [],
  )
  const found = await readDetail({ id: 'post-1', orderType: 1 })
  expect(bill(found)).toContain('信件费用 ￥3.50')
  expect(canChangeAddress(found)).toBe(true)
})
