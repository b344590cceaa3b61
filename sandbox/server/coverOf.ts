import { Buffer } from 'node:buffer'
import { BufferSource, Input, MP4 } from 'mediabunny'
import type { Stored } from '../world/files'

/** The first picture of a film from the simulated phone, which puts it into the file; others have none. */
export async function coverOf({ base64 }: Stored) {
  const film = new Input({ source: new BufferSource(Buffer.from(base64, 'base64')), formats: [MP4] })
  const { images = [] } = await film.getMetadataTags().catch(() => ({ images: [] }))
  return images[0]
}
