/*
 * Checks how photos are picked and compressed, with the camera plug-in replaced by an album of
 * three pictures. Their paths end in a file name, which `photoAt` carries into the result, so the
 * tests see which pictures came and which were removed. Quality above 80, or none, turns every
 * name into `large.jpg`, and the album test fails.
 */
import { Camera, type GalleryImageOptions } from '@capacitor/camera'
import { expect, it, vi } from 'vitest'
import { removeFile } from './files'
import { jpegQuality, pickPhoto } from './photos'

vi.mock('./device', () => ({ onPhone: true }))
vi.mock('./files', () => ({ removeFile: vi.fn() }))
vi.mock('@capacitor/camera', async (original) => {
  // Left alone, iPhones give photos that are too large to be sent.
  const album = (quality = 100) =>
    ['a', 'b', 'c'].map((name) => ({ path: `data:image/jpeg,#/${quality > 80 ? 'large' : name}.jpg` }))
  const getPhoto = vi.fn(async ({ quality }) => album(quality)[0])
  // As on Android, which heeds a limit only above one.
  const pickImages = async ({ limit = 0, quality }: GalleryImageOptions) => ({
    photos: album(quality).slice(0, limit > 1 ? limit : undefined),
  })
  // The rest stays real, since `photos.ts` reads enums such as `CameraSource` from it.
  return { ...(await original<object>()), Camera: { getPhoto, pickImages } }
})

// 0 counts as not given, so it becomes 10; 900 is cut to 100.
it.each([
  [undefined, 0.1],
  [0, 0.1],
  [30, 0.3],
  [100, 1],
  [900, 1],
])('compresses with quality %s at %s', (wanted, expected) => {
  expect(jpegQuality(wanted)).toBe(expected)
})

it.each([
  [1, ['a.jpg']],
  [2, ['a.jpg', 'b.jpg']],
])('lets people choose %i in the album, and leaves no copy on the phone', async (count, names) => {
  // Both cases share this mock, and the first one's call would count in the second.
  vi.mocked(removeFile).mockClear()
  expect((await pickPhoto({ from: 'album', count })).map(({ name }) => name)).toEqual(names)
  expect(vi.mocked(removeFile).mock.calls.map(([path]) => path.replace(/.*\//, ''))).toEqual(names)
})

it('takes giving up for an answer, and nothing else', async () => {
  vi.mocked(Camera.getPhoto).mockRejectedValueOnce(new Error('User cancelled photos app'))
  expect(await pickPhoto({ from: 'camera' })).toEqual([])
  const refusal = new Error('User denied access to camera')
  vi.mocked(Camera.getPhoto).mockRejectedValueOnce(refusal)
  await expect(pickPhoto({ from: 'camera' })).rejects.toBe(refusal)
})
