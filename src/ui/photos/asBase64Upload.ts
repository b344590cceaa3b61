import { pathToBase64 } from '@/platform/photos'

/** A photo as the older upload takes it: as text, and whatever it is, under the heading of a PNG. */
export async function asBase64Upload(path: string, fileName: string) {
  const [, base64] = (await pathToBase64(path)).split(',')
  return { base64File: `data:image/png;base64,${base64}`, fileName }
}
