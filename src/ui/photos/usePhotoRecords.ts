import { computed, type Ref } from 'vue'
import type { UploadPhoto } from './usePhotos'

type Picked = Parameters<UploadPhoto>[0]

/**
 * For `<PhotoSlots>`, which handle one address each, where more is kept of a photo, such as its name on the server.
 * `store` answers nothing for a photo that has not arrived whole.
 */
export function usePhotoRecords<Kept>(
  records: Ref<Kept[]>,
  addressOf: (record: Kept) => string,
  store: (photo: Picked) => Promise<Kept | undefined>,
) {
  const uploaded: Kept[] = []

  const addresses = computed({
    get: () => records.value.map(addressOf),
    set(wanted) {
      const known = [...records.value, ...uploaded]
      records.value = wanted.flatMap((address) => known.find((one) => addressOf(one) === address) ?? [])
    },
  })

  const upload: UploadPhoto = async (photo) => {
    const record = await store(photo)
    if (!record) return ''
    uploaded.push(record)
    return addressOf(record)
  }

  const recordOf = (address?: string) => uploaded.find((one) => addressOf(one) === address)

  return { addresses, upload, recordOf }
}
