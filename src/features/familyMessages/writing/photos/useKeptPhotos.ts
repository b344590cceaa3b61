import { type Ref, ref, watch } from 'vue'
import { useRecord } from '@/core/use'
import { keepFile, keptFile } from '@/platform/keptFiles'
import type { UploadPhoto } from '@/ui'

/** Photos wait on the phone as kept files; a page shows them by addresses that end with it. */
export function useKeptPhotos(ids: Ref<string[] | undefined>) {
  const idsByAddress = new Map<string, string>()
  const addresses = ref<string[]>([])

  const found = useRecord(
    async () => {
      const files = await Promise.all((ids.value ?? []).map(async (id) => ({ id, file: await keptFile(id) })))
      for (const { id, file } of files) if (file) idsByAddress.set(URL.createObjectURL(file), id)
      addresses.value = [...idsByAddress.keys()]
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
