import { beforeEach, expect, test, vi } from 'vitest'
import { api } from '@/core/server'
import { store } from '@/core/store'
import { askAgreement } from './agreement'

beforeEach(() => {
  store.sx_xy = true
  store.familyinfo = { id: 'family-1', phone: '13800138000', phoneAgree: 'N' }
})

test.each([
  ['accepted', undefined, 'Y'],
  ['accepted once before, when the reply was lost', { status: 0, code: 601 }, 'Y'],
  ['not carried out, so it is asked again', { status: 0, message: '系统繁忙' }, 'N'],
])('an agreement that is %s', async (_, refusal, agreed) => {
  const tick = vi.spyOn(api.common, 'tick_agreement')
  if (refusal) tick.mockRejectedValue(refusal)
  else tick.mockResolvedValue({ status: 1, code: 200, message: '', result: '' })
  await askAgreement(async () => true)
  expect([store.familyinfo.phoneAgree, store.sx_xy]).toEqual([agreed, agreed === 'N'])
})

test('who refuses it is signed out and led to the sign-in page', async () => {
  await askAgreement(async () => false)
  expect(store.familyinfo.id).toBeUndefined()
})
