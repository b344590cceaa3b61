/*
 * Checks, on the shared `newCard`, what a change of the card does to its greeting and to a side in
 * the making.
 */
import { expect, it, vi } from 'vitest'
import { givenUp } from '@/core/notices'
import { dropPhoto, newCard, takeSide, takeTemplate } from './postcard'

// Every kept file gets the id `side-1`. `keptFile` is not mocked, so `front` must be empty when
// `takeSide` starts.
vi.mock('@/platform/keptFiles', () => ({ dropFile: async () => {}, keepFile: async () => 'side-1' }))

it.each([
  ['生日快乐！', ''],
  ['生日快乐，爸爸！', '生日快乐，爸爸！'],
])('with another template the greeting "%s" becomes "%s"', (text, kept) => {
  Object.assign(newCard, { template: { templateId: 'birthday', copyText: '生日快乐！' }, text })
  takeTemplate(newCard, { templateId: 'spring', copyText: '新春快乐！' })
  expect(newCard.text).toBe(kept)
})

it('prints no side that was made before the card was changed', async () => {
  Object.assign(newCard, { photo: { url: 'photo-1' }, front: '' })
  const compose = async () => new Blob()
  // `takeSide` notes the card's state before its first wait, so the photo is dropped while the
  // side is being made.
  const making = takeSide(newCard, 'front', compose)
  dropPhoto(newCard)
  await expect(making).rejects.toBe(givenUp)
  expect(newCard.front).toBe('')
  await takeSide(newCard, 'front', compose)
  expect(newCard.front).toBe('side-1')
})
