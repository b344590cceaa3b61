import { expect, it } from 'vitest'
import type { TextPackage } from '@/core/store'
import { collectionMarkup } from './collection'
import { type PlacedMail, shortestText, withChanges } from './placedMail'

it.each([
  [300, 1],
  [500, 300],
  [1000, 500],
  [800, 1],
])('a text from the package of %i characters has at least %i', (bought, shortest) => {
  const packages = [500, 300, 1000].map((textNumber) => ({
    textNumber,
    idx: [300, 500, 1000].indexOf(textNumber) + 1,
  }))
  expect(shortestText(packages as TextPackage[], bought)).toBe(shortest)
})

it('keeps what another phone has changed in a letter meanwhile, and changes only what was changed here', () => {
  const letter = (emailContent: string, photoUrl: string) =>
    ({ tmEmailOrderContent: { emailContent }, tmEmailOrderPhotoVoList: [{ photoUrl }] }) as PlacedMail
  const now = letter('很快来看你', 'new.jpg')
  expect(withChanges(letter('下周来看你', 'old.jpg'), letter('来看你', 'old.jpg'), now)).toEqual(
    letter('下周来看你', 'new.jpg'),
  )
})

it('prints where answers are received only where they are, and as it was written', () => {
  const collection = { collectionAddress: '<b>东风路</b>', collectionRecName: '王秀兰' }
  expect(collectionMarkup(collection, '请回信')).toBe('')
  const markup = collectionMarkup({ ...collection, orderFk: 'post-1' }, '请回信')
  expect(markup).toContain('代收地址：&lt;b&gt;东风路&lt;/b&gt;')
  expect(markup).toContain('请回信')
})
