import { whileLoading } from '@/core/notices'
import { tellFailure } from '@/core/server'
import { loadPicture, localPhoto, pickPhoto } from '@/platform/photos'
import type { PickPhotos } from '../photos/takePhotos'

/** A `pick` for one photo, of which people choose a part before it is used: of any shape, or a square of `side` pixels. */
export const withCropper =
  (pick: PickPhotos = pickPhoto, side?: number): PickPhotos =>
  async (wish) => {
    const [photo] = await pick({ ...wish, count: 1 })
    if (!photo) return []
    try {
      const loading = () => Promise.all([import('./cropPhoto'), loadPicture(photo.path)])
      const [{ cropPhoto }, picture] = await whileLoading(loading, { title: '图片加载中' })
      const cropped = await cropPhoto(picture, side)
      return cropped ? [{ ...localPhoto(cropped.file), box: cropped.box }] : []
    } catch (failure) {
      tellFailure(failure, '图片加载失败')
      return []
    } finally {
      URL.revokeObjectURL(photo.path)
    }
  }
