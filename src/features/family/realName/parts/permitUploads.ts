import { showToast } from '@/core/notices'
import { askAccepted, endpointTable } from '@/core/server'
import { type LocalPhoto, type PhotoWish, pathToBase64 } from '@/platform/photos'
import { type PickPhotos, type UploadPhoto, uploadDocument, uploadName, withDocumentCamera } from '@/ui'

/** How a permit's photo is taken and sent. */
interface PermitUpload {
  pick?: PickPhotos
  upload: UploadPhoto
  otherwise: string
}

const mostBytes = 3 * 1024 * 1024

/** Sent as text, at a quality that depends on where it comes from. */
function asText(qualities: Record<PhotoWish['from'], number>, otherwise: string): PermitUpload {
  const sources = new WeakMap<File, PhotoWish['from']>()

  async function pick(wish: PhotoWish) {
    const [photo] = await withDocumentCamera('h')(wish)
    if (!photo) return []
    if (wish.from === 'album' && photo.file.size > mostBytes) {
      showToast('图片不能超过3M,请重新选择')
      return []
    }
    sources.set(photo.file, wish.from)
    return [photo]
  }

  async function upload({ path, file }: LocalPhoto) {
    const base64File = await pathToBase64(path, qualities[sources.get(file) ?? 'album']).catch(() => {
      throw { message: '图片上传失败' }
    })
    const sent = { base64File, type: 'file/AI', fileName: uploadName() }
    return (await askAccepted<{ absolutePath: string }>(endpointTable.uploadFilePhoto, sent)).absolutePath
  }

  return { pick, upload, otherwise }
}

export const permitUploads = {
  form: { upload: uploadDocument, otherwise: '连接超时,请稍后重试' },
  firstUse: asText({ camera: 30, album: 30 }, '连接超时,请稍后重试'),
  faceChange: asText({ camera: 10, album: 30 }, '网络连接失败,请稍后重试'),
} satisfies Record<string, PermitUpload>
