import { type Ref, ref, watch } from 'vue'
import { useRecord } from '@/core/use'
import { keepFile, keptFile } from '@/platform/keptFiles'
import { loadPicture } from '@/platform/photos'
import { inform, type UploadPhoto } from '@/ui'

/** Nothing for a photo that is damaged or gone: it would keep the others from being sent. */
async function addressOf(photo?: Blob) {
  if (!photo) return undefined
  const address = URL.createObjectURL(photo)
  return loadPicture(address).then(
    () => address,
    () => URL.revokeObjectURL(address),
  )
}

/** Photos wait on the phone as kept files; a page shows them by addresses that end with it. */
export function useKeptPhotos(ids: Ref<string[] | undefined>) {
  const idsByAddress = new Map<string, string>()
  const addresses = ref<string[]>([])

  const found = useRecord(
    async () => {
      const wanted = ids.value ?? []
      const files = await Promise.all(wanted.map(keptFile))
      const shown = await Promise.all(files.map(addressOf))
      for (const [at, address] of shown.entries()) if (address) idsByAddress.set(address, wanted[at]!)
      addresses.value = [...idsByAddress.keys()]
      const odd = shown.filter((address) => !address).length
      if (odd) inform(`有${odd}张照片无法读取，已移除。如需发送，请重新选择。`)
    },
    { otherwise: '照片未能读取，请重试' },
  )
  void found.load()
  watch(addresses, (now) => {
    ids.value = now.flatMap((address) => idsByAddress.get(address) ?? [])
  })
  // A message may arrive after people have come back to it; its photos go then.
  watch(ids, (now = []) => {
    const isLeft = (address: string) => now.includes(idsByAddress.get(address) ?? '')
    if (!addresses.value.every(isLeft)) addresses.value = addresses.value.filter(isLeft)
  })

  const keep: UploadPhoto = async ({ file, path }) => {
    idsByAddress.set(path, await keepFile(file))
    return path
  }

  return { found, addresses, keep }
}
