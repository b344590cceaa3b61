import { asBase64 } from '@/platform/base64'
import { pathToBase64 } from '@/platform/photos'

/**
 * A photo as the older upload takes it: as text, and whatever it is, under the heading of a PNG. One given by its path
 * is compressed, a file goes as it is.
 */
export async function asBase64Upload(photo: string | Blob, fileName: string) {
  const base64 = photo instanceof Blob ? await asBase64(photo) : (await pathToBase64(photo)).split(',')[1]
  return { base64File: `data:image/png;base64,${base64}`, fileName }
}
