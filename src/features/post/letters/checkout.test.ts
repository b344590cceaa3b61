/*
 * Follows finishWriting through its exits: straight to the checkout without a shop, or over a
 * popup whose two answers lead to the shop or the checkout. The mocked openPage records where
 * people end up. The steps share one store and build on each other, so their order matters.
 */
import { expect, it, vi } from 'vitest'
import { openPage } from '@/core/pages'
import { store } from '@/core/store'
import { popupAlterHtml } from '@/ui'
import { finishWriting } from './checkout'

vi.mock('@/core/pages', async (original) => ({ ...(await original<object>()), openPage: vi.fn() }))

it('asks for goods only where there are some, and goes on only with an answer', async () => {
  vi.useFakeTimers()
  const opened = () => vi.mocked(openPage).mock.lastCall
  await finishWriting('photographed')
  expect(opened()).toEqual(['pages/e_mailbox/topay', { type: 'mail', typeMail: 'none', mailType: 'photo' }])

  store.hasShop = true
  store.selectPorducts = { list: [], total: { goodsAdditionalPostage: 6 } }
  // Forgets the first checkout, else lastCall would still return it after the popup is closed
  // unanswered.
  vi.mocked(openPage).mockClear()
  await finishWriting('typed')
  popupAlterHtml.close()
  await vi.runAllTimersAsync()
  expect(opened()).toBeUndefined()

  const answer = async (key: 'success' | 'cancel') => {
    await finishWriting('typed')
    popupAlterHtml.tap(key)
    await vi.runAllTimersAsync()
    return opened()
  }
  expect(await answer('success')).toEqual(['pages/e_mailbox/shop', {}])
  expect(await answer('cancel')).toEqual(['pages/e_mailbox/topay', { type: 'mail' }])
  // Declining goods resets their extra postage from 6 to 0.
  expect(store.selectPorducts.total?.goodsAdditionalPostage).toBe(0)
})
