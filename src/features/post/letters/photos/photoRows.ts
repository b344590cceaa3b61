import { computed, type Ref } from 'vue'
import { askResult, endpointTable } from '@/core/server'
import { asBase64Upload, type UploadPhoto } from '@/ui'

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

/** Slots for photos handle one address each; here every photo keeps its row, with both of them. */
export function usePhotoRows(rows: Ref<PhotoRow[]>, full: FullAddress) {
  const uploaded: PhotoRow[] = []
  const addressOf = (row: PhotoRow) => row[full] || row.photoUrl

  const addresses = computed({
    get: () => rows.value.map(addressOf),
    set(wanted) {
      const known = [...rows.value, ...uploaded]
      rows.value = wanted.flatMap((address) => known.find((row) => addressOf(row) === address) ?? [])
    },
  })

  const upload: UploadPhoto = async ({ file, name }) => {
    const photo = { ...(await asBase64Upload(file, name)), type: 'file/emailOrder/app' }
    const { relativePath, absolutePath } = await askResult<Stored>(endpointTable.mailpic_tourl, photo)
    // Without this one it could be shown, but not ordered.
    if (!relativePath) return ''
    const row: PhotoRow = { photoUrl: relativePath, [full]: absolutePath }
    uploaded.push(row)
    return addressOf(row)
  }

  const rowOf = (address?: string) => uploaded.find((row) => addressOf(row) === address)

  return { addresses, upload, rowOf }
}
