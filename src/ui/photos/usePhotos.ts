import { computed, onScopeDispose, ref } from 'vue'
import type { LocalPhoto } from '@/platform/photos'

/** Sends a photo and answers the address under which the server keeps it; `onProgress` takes 0 to 100. */
export type UploadPhoto = (photo: LocalPhoto, onProgress: (percent: number) => void) => Promise<string>

export interface Photo {
  /** What an `img` shows. */
  picture: string
  state: 'uploading' | 'failed' | 'stored'
  /** Where the server keeps it, once it is stored. */
  address: string
  /** How much of it has been sent, in percent. */
  sent: number
  local?: LocalPhoto
}

const waitingPhoto = (local: LocalPhoto): Photo => ({
  picture: local.path,
  state: 'failed',
  address: '',
  sent: 0,
  local,
})
const storedPhoto = (address: string): Photo => ({ picture: address, state: 'stored', address, sent: 100 })

/** Takes the address of a photo whose page was left meanwhile; none when the upload has failed. */
export type KeepLate = (address?: string) => void

/** Photos that are sent as soon as they are picked; each keeps its own address, in whatever order they arrive. */
export function usePhotos(
  upload: UploadPhoto,
  tellFailure: (failure: unknown) => void,
  keepLate: KeepLate = () => {},
) {
  const photos = ref<Photo[]>([])
  /** Those that the page showed when it was left. */
  let left: Photo[] = []
  const addresses = computed(() => photos.value.flatMap(({ address }) => address || []))

  async function send(photo: Photo) {
    if (!photo.local || photo.state !== 'failed') return
    Object.assign(photo, { state: 'uploading', sent: 0 })
    try {
      const address = await upload(photo.local, (percent) => {
        photo.sent = percent
      })
      if (!address) throw new Error('上传照片失败')
      Object.assign(photo, { state: 'stored', address })
      if (left.includes(photo)) keepLate(address)
    } catch (failure) {
      photo.state = 'failed'
      if (photos.value.includes(photo)) tellFailure(failure)
      else if (left.includes(photo)) keepLate()
    }
  }

  function add(picked: LocalPhoto[], inFront = false) {
    const at = inFront ? 0 : photos.value.length
    photos.value.splice(at, 0, ...picked.map(waitingPhoto))
    for (const photo of photos.value.slice(at, at + picked.length)) void send(photo)
  }

  function replace(next: Photo[]) {
    for (const photo of photos.value) if (!next.includes(photo)) URL.revokeObjectURL(photo.picture)
    photos.value = next
  }
  const remove = (photo: Photo) => replace(photos.value.filter((other) => other !== photo))
  onScopeDispose(() => {
    left = photos.value
    replace([])
  })

  /** Takes over the addresses that a page has set, unless they are the ones it got from here. None empties the slots. */
  function restore(wanted: readonly string[]) {
    if (wanted.join('\n') === addresses.value.join('\n')) return
    const notStored = wanted.length ? photos.value.filter(({ address }) => !address) : []
    replace([...wanted.map(storedPhoto), ...notStored])
  }

  return { photos, addresses, add, send, remove, restore }
}
