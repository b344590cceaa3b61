import { beforeEach, expect, it, vi } from 'vitest'
import { findCardTemplate, newCard } from '@/features/post/postcards'
import { billOf } from './bill'
import { postcardContents, renewTemplate } from './card'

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
  expect(billOf(chosen, { postage: post }).costs).toEqual([
    { label: '模板费用', price: { fen: 300, fullFen: 500 } },
    { label: '邮寄费用', price: { fen: 150, fullFen: 150 } },
  ])
  vi.mocked(findCardTemplate).mockResolvedValue({ ...template, cost: 6, discountCost: 0, useNum: 9 })
  expect(await renewTemplate()).toBeUndefined()
  const now = postcardContents()!
  expect(billOf(now, { postage: post }).total).toBe(750)
  expect(now.order).toEqual(chosen.order)
})

it.each([{ text: '' }, { front: '' }, { back: '' }, { template: {} }])(
  'has nothing to pay for while the card lacks %o',
  (missing) => {
    Object.assign(newCard, missing)
    expect(postcardContents()).toBeUndefined()
  },
)
