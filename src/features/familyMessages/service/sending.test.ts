import { expect, it, vi } from 'vitest'
import { store } from '@/core/store'
import { compressImage } from '@/platform/photos'
import { forgetDraft, sendMessage } from './sending'

vi.mock('@/platform/keptFiles', () => ({ keptFile: async () => new Blob() }))
vi.mock('@/platform/photos', async (original) => ({ ...(await original<object>()), compressImage: vi.fn() }))

const wish = { syoufk: '', perinfoCode: '', perinfoName: '', contactId: '', theSenderName: '' }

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

it.each([
  ['goes from what is being written', '4401', ['', []]],
  ['stays in it for somebody else inside, whom people have chosen since', '4402', ['家里都好。', ['a']]],
])('what was sent %s', (_, gCode, left) => {
  const [content, photos] = ['家里都好。', ['a']]
  store.remarks_history = { gCode, content, photos }
  for (const sent of [{ messageMode: 1, content } as const, { messageMode: 5, photos } as const])
    forgetDraft({ ...wish, ...sent, perinfoCode: '4401' })
  expect([store.remarks_history.content, store.remarks_history.photos]).toEqual(left)
})
