/*
 * Checks how an ordered letter is read, merged with a newer state and printed. Two requests of the
 * server module are replaced, and the rest of it, such as telling a refusal from another failure,
 * runs as it is.
 */
import { expect, it, vi } from 'vitest'
import { askAccepted, askRows } from '@/core/server'
import { collectionMarkup } from './collection'
import { type PlacedMail, readBeforeChange, readPlacedMail, shortestText, withChanges } from './placedMail'

vi.mock('@/core/server', async (original) => ({
  ...(await original<object>()),
  askAccepted: vi.fn(),
  askRows: vi.fn(),
}))

it.each([
  [300, 1],
  [500, 300],
  ['1000', 500],
  [800, 1],
])('a text from the package of %j characters has at least %i', async (contentNum, shortest) => {
  // The package of 500 has `idx` 2, so the one with `idx` 1 sets its minimum, 300. Nothing lies
  // below 300, and 800 matches no package: both end at 1.
  vi.mocked(askRows).mockResolvedValue([
    { textNumber: 500, idx: 2 },
    { textNumber: '300', idx: '1' },
    { textNumber: '1000', idx: '3' },
  ])
  vi.mocked(askAccepted).mockResolvedValue({ contentNum })
  expect(await shortestText(await readPlacedMail({ id: 'post-1', orderType: 1 }))).toBe(shortest)
})

// `readPlacedMail` turns an empty answer into a thrown `status: 0`, so both cases meet in the same
// catch.
it.each([
  ['refuses to tell', () => vi.mocked(askAccepted).mockRejectedValue({ status: 0 })],
  ['tells nothing', () => vi.mocked(askAccepted).mockResolvedValue(null)],
])('of a letter in print the service %s, and its change still goes out', async (_, answer) => {
  answer()
  expect(await readBeforeChange({ id: 'post-1', orderType: 1 })).toBeUndefined()
})

it('keeps what another phone has changed in a letter meanwhile, and changes only what was changed here', () => {
  const letter = (emailContent: string, photoUrl: string) =>
    ({ tmEmailOrderContent: { emailContent }, tmEmailOrderPhotoVoList: [{ photoUrl }] }) as PlacedMail
  // The text differs from the opened one and wins; the photo does not, so the newer one is taken.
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
