import { expect, it, vi } from 'vitest'
import { compressImage } from '@/platform/photos'
import { sendMessage } from './sending'

vi.mock('@/platform/keptFiles', () => ({ keptFile: async () => new Blob() }))
vi.mock('@/platform/photos', async (original) => ({ ...(await original<object>()), compressImage: vi.fn() }))

it('has one photo at a time in the phone’s memory', async () => {
  let open = 0
  vi.mocked(compressImage).mockImplementation(async () => {
    expect(++open).toBe(1)
    await new Promise((done) => setTimeout(done))
    open--
    return new File([], 'a.jpg')
  })
  const wish = { syoufk: '', perinfoCode: '', perinfoName: '', contactId: '', theSenderName: '' }
  const send = vi.fn()
  await sendMessage({ ...wish, messageMode: 1, photos: ['a', 'b'] }, undefined, send)
  expect(send).toHaveBeenCalledOnce()
})
