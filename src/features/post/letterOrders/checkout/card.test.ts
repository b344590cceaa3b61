/*
 * Checks how the postcard in `newCard` turns into costs and into the order that is sent.
 * `findCardTemplate` is replaced, so a test decides what the service sells by now. The card is
 * filled again before each test, but the template that `renewTemplate` has stored stays in its
 * module for the tests after it; those look at no prices.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { type Row, store } from '@/core/store'
import { findCardTemplate, newCard } from '@/features/post/postcards'
import { billOf } from './bill'
import { postcardContents, renewTemplate } from './card'
import { type PostWish, postcardOrder } from './checkoutOrders'

vi.mock('@/features/post/postcards', async (original) => ({
  ...(await original<object>()),
  findCardTemplate: vi.fn(),
}))
vi.mock('@/platform/keptFiles', () => ({ dropFile: async () => {} }))

const template = {
  templateId: 'hearts',
  templateName: '牵挂',
  positiveUrl: 'upright.png',
  previewUrl: 'wide.png',
  backgroundUrl: 'back.png',
  cost: 5,
  discountCost: 3,
}
const post = { id: 'plain', money: 1.5 }

beforeEach(() =>
  Object.assign(newCard, { template, text: '平安', signature: '妈妈', front: 'side-1', back: 'side-2' }),
)

it('bills a card at the prices for now, and takes it for the same order', async () => {
  const chosen = postcardContents()!
  // The template's `discountCost` of 3 is charged and its `cost` of 5 is the full price. The
  // postage has no discount, so both its prices are 150.
  expect(billOf(chosen, { postage: post }).costs).toEqual([
    { label: '模板费用', price: { fen: 300, fullFen: 500 } },
    { label: '邮寄费用', price: { fen: 150, fullFen: 150 } },
  ])
  // A `discountCost` of 0 means no discount: 600 for the template and 150 for postage make 750.
  vi.mocked(findCardTemplate).mockResolvedValue({ ...template, cost: 6, discountCost: 0, useNum: 9 })
  expect(await renewTemplate()).toBeUndefined()
  const now = postcardContents()!
  expect(billOf(now, { postage: post }).total).toBe(750)
  // The order carries the template as it was chosen, not as it is sold now, so a new price does
  // not make it another order.
  expect(now.order).toEqual(chosen.order)
})

it('orders a card with both sides, its photo, and its words as people have typed them', () => {
  Object.assign(newCard, { text: '平安😀', photoUrl: 'photo.jpg', placement: { scale: 1 } })
  // The card knows its sides by name; these paths replace the names in the order.
  store.postcardPaths = { 'side-1': 'front.jpg', 'side-2': 'back.jpg' }
  const contents = postcardContents()!.order
  const wish = { contents, address: { id: 'address-1' }, sendType: 'plain', bill: { due: 450 } } as PostWish
  // `params` is JSON text, so it is taken out and compared once parsed, whatever the order of its
  // keys.
  const { params, ...sent } = postcardOrder(wish, 'balance') as Row
  expect(sent).toEqual({
    checkAgreement: 1,
    orderType: 2,
    orderSource: 1,
    payMode: 2,
    addressId: 'address-1',
    sendType: 'plain',
    couponId: '',
    couponRecId: '',
    emailTemplateId: 'hearts',
    postcardImg: 'photo.jpg',
    pdfUrl: 'back.jpg',
    tmEmailOrderPhotoList: [{ photoUrl: 'front.jpg' }],
    tmEmailOrderContent: { emailContent: '平安😀', emailAllContent: '妈妈' },
  })
  expect(JSON.parse(params)).toEqual({
    postcardTemplate: template,
    postImage: { scale: 1 },
    postcardImg: 'photo.jpg',
  })
})

it.each([{ text: '' }, { front: '' }, { back: '' }, { template: {} }])(
  'has nothing to pay for while the card lacks %o',
  (missing) => {
    Object.assign(newCard, missing)
    expect(postcardContents()).toBeUndefined()
  },
)
