import { expect, it, vi } from 'vitest'
import { store } from '@/core/store'
import { compressImage } from '@/platform/photos'
import { forgetDraft, halfWritten, sendMessage } from './sending'

vi.mock('@/platform/keptFiles', () => ({ keptFile: async () => new Blob() }))
vi.mock('@/platform/photos', async (original) => ({ ...(await original<object>()), compressImage: vi.fn() }))

const wish = { syoufk: 'A', perinfoCode: '1', perinfoName: '', contactId: '', theSenderName: '' }

it.each([
  ['as it was sent', { syoufk: 'A', gCode: '1', content: '平安' }, ['', []], undefined],
  ['rewritten', { syoufk: 'A', gCode: '1', content: '下雪了' }, ['下雪了', []], undefined],
  ['for somebody else by now', { syoufk: 'A', gCode: '2', content: '平安' }, ['平安', ['a']], undefined],
  ['put aside for another prison', { syoufk: 'B', gCode: '1', content: '平安' }, ['平安', ['a']], '平安'],
])('drops of what has arrived only what says the same to the same person: %s', (_, draft, left, aside) => {
  store.familyinfo = { id: 'family-1' }
  const photos = ['a']
  store.remarks_history = { ...draft, photos }
  halfWritten('A').write(aside)
  for (const sent of [{ messageMode: 1, content: '平安' } as const, { messageMode: 5, photos } as const])
    forgetDraft({ ...wish, ...sent })
  const { content, photos: leftPhotos } = store.remarks_history
  expect([content, leftPhotos, halfWritten('A').read()]).toEqual([...left, undefined])
})

it('has one photo at a time in the phone’s memory', async () => {
  let open = 0
  vi.mocked(compressImage).mockImplementation(async () => {
    expect(++open).toBe(1)
    await new Promise((done) => setTimeout(done))
    open--
    return new File([], 'a.jpg')
  })
  const send = vi.fn()
  await sendMessage({ ...wish, messageMode: 1, photos: ['a', 'b'] }, undefined, send)
  expect(send).toHaveBeenCalledOnce()
})
