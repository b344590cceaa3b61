import { expect, test, vi } from 'vitest'
import { showToast } from '@/core/notices'
import { type LocalPhoto, pickPhoto } from '@/platform/photos'
import { permitUploads } from './permitUploads'

vi.mock('@/core/notices', async (original) => ({ ...(await original<object>()), showToast: vi.fn() }))
vi.mock('@/platform/photos', async (original) => ({ ...(await original<object>()), pickPhoto: vi.fn() }))

test.each([
  [3_145_728, 1, []],
  [3_145_729, 0, [['图片不能超过3M,请重新选择']]],
])('of an album photo with %i bytes %i is taken', async (size, taken, toasts) => {
  vi.mocked(showToast).mockClear()
  vi.mocked(pickPhoto).mockResolvedValue([{ file: { size } } as LocalPhoto])
  expect(await permitUploads.firstUse.pick?.({ from: 'album' })).toHaveLength(taken)
  expect(vi.mocked(showToast).mock.calls).toEqual(toasts)
})
