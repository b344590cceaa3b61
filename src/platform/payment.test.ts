/*
 * Checks how the answers of the payment plug-in, as numbers, texts or JSON, become the few results
 * that the app knows.
 */
import { expect, it, vi } from 'vitest'
import { aliPayFunction, weixinPay } from './payment'
import { payPlugin } from './vendors'

vi.mock('./vendors', () => ({ payPlugin: { aliPayFunction: vi.fn(), weixinPay: vi.fn() } }))

it.each([
  ['success', 'success'],
  [1003, 'notInstalled'],
  ['1003', 'notInstalled'],
  ['cancel', 'fail'],
  [undefined, 'fail'],
])('Alipay: %s means %s', async (result, expected) => {
  vi.mocked(payPlugin.aliPayFunction).mockResolvedValue({ result })
  expect(await aliPayFunction('order')).toBe(expected)
})

// The number 12 comes out as the text "12"; what is no JSON gives undefined instead of an error.
it.each([
  ['cancel', 'cancel'],
  ['fail', 'fail'],
  ['{"merOrderId":12}', { merOrderId: '12' }],
  ['something else', undefined],
])('WeChat: %s means %o', async (result, expected) => {
  vi.mocked(payPlugin.weixinPay).mockResolvedValue({ result })
  expect(await weixinPay('pages/load/load')).toEqual(expected)
})
