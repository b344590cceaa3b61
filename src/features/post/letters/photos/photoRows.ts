import type { Ref } from 'vue'
import { askResult, endpointTable } from '@/core/server'
import { asBase64Upload, uploadName, usePhotoRecords } from '@/ui'

/** The address that an `img` can show has another name in a draft, among an order's photos, and among its pages. */
export type FullAddress = 'photoAbUrl' | 'absImgUrl' | 'absPhotoUrl'

export type PhotoRow = {
  /** The address to send with an order. */
  photoUrl: string
} & { [name in FullAddress]?: string }

interface Stored {
  relativePath: string
  absolutePath: string
}

/** The photos of a letter, each with both of its addresses. */
export const usePhotoRows = (rows: Ref<PhotoRow[]>, full: FullAddress) =>
  usePhotoRecords(
    rows,
    (row) => row[full] || row.photoUrl,
    async ({ file }): Promise<PhotoRow | undefined> => {
      const photo = { ...(await asBase64Upload(file, uploadName())), type: 'file/emailOrder/app' }
      const { relativePath, absolutePath } = await askResult<Stored>(endpointTable.mailpic_tourl, photo)
      // Without the first it could be shown, but not ordered.
      return relativePath ? { photoUrl: relativePath, [full]: absolutePath } : undefined
    },
  )
