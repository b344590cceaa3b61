/*
 * Checks that a stored file is recognised by its address alone and that the video is sent only
 * after the photo is stored. `upload` is a mock that gives the prepared replies in order.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { upload } from '@/core/server'
import { uploadCapture } from './uploadCapture'

// The rest of the module stays real, so `endpointTable` still supplies the addresses that are
// checked below.
vi.mock('@/core/server', async (original) => ({ ...(await original<object>()), upload: vi.fn() }))

const answer = (reply: object) => vi.mocked(upload).mockResolvedValueOnce(reply as never)
const stored = (absolutePath: string) => ({
  status: 0,
  result: { rows: [{ status: 0, result: { absolutePath } }] },
})
const send = () => uploadCapture('photo.png', 'video.mp4', () => {})

// Otherwise calls would add up across tests and spoil the count, and a prepared reply left over
// would answer the next test.
beforeEach(() => vi.mocked(upload).mockReset())

it('takes a file with an address for stored, whatever else the reply says', async () => {
  answer(stored('/photo'))
  answer(stored('/video'))
  expect(await send()).toEqual({ photoAbsolutePath: '/photo', videoAbsolutePath: '/video' })
  expect(vi.mocked(upload).mock.calls.map(([url, { filePath }]) => [url, filePath])).toEqual([
    [expect.stringMatching(/\?type=file\/checkroll\/photo$/), 'photo.png'],
    [expect.stringMatching(/\?type=file\/checkroll\/video$/), 'video.mp4'],
  ])
})

it.each([{ status: 1 }, { status: 1, result: { rows: [] } }, { status: 1, result: { rows: [{}] } }])(
  'sends no video after %j',
  async (reply) => {
    answer(reply)
    await expect(send()).rejects.toEqual({ errMsg: 'nothing stored' })
    expect(upload).toHaveBeenCalledOnce()
  },
)
