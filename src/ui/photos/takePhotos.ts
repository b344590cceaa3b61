import { showToast } from '@/core/notices'
import { type DocumentSide, TakePhonos } from '@/platform/documentCamera'
import { askPermission } from '@/platform/permissions'
import { type LocalPhoto, loadPicture, type PhotoWish, pickPhoto } from '@/platform/photos'

export type PickPhotos = (wish: PhotoWish) => Promise<LocalPhoto[]>

const sources = {
  camera: {
    permission: 'camera',
    refused: '无法使用相机，请在手机设置中允许',
    failed: '获取照片失败',
  },
  album: {
    permission: 'photos',
    refused: '无法打开相册，请在手机设置中允许',
    failed: '选择图片失败，请重试',
  },
} as const

/** Empty when people gave none, and when the phone refuses: then they are told where to allow it. */
export async function takePhotos(wish: PhotoWish, pick: PickPhotos = pickPhoto) {
  const { permission, refused, failed } = sources[wish.from]
  if (!(await askPermission(permission))) {
    showToast(refused)
    return []
  }
  const photos = (await pick(wish).catch(() => showToast(failed))) ?? []
  const { count = 1 } = wish
  if (photos.length > count) showToast(`最多添加${count}张，多选的照片没有添加`)
  return readable(photos.slice(0, count))
}

/** A damaged photo, or one of a kind that the phone cannot show, could never be sent: people hear it at once. */
async function readable(photos: LocalPhoto[]) {
  const found: LocalPhoto[] = []
  for (const photo of photos) {
    const picture = await loadPicture(photo.path).catch(() => undefined)
    if (picture) found.push(photo)
    else URL.revokeObjectURL(photo.path)
  }
  const odd = photos.length - found.length
  if (odd) showToast(photos.length > 1 ? `有${odd}张照片无法读取，请换一张` : '这张照片无法读取，请换一张')
  return found
}

/** A `pick` whose camera is the one for documents. */
export const withDocumentCamera =
  (side: DocumentSide): PickPhotos =>
  async (wish) => {
    if (wish.from === 'album') return pickPhoto(wish)
    const photo = await TakePhonos(side)
    return photo ? [photo] : []
  }
