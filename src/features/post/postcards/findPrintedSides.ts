import { askResult, endpointTable } from '@/core/server'

interface PrintedSides {
  positiveImg?: string
  backgroundImg?: string
}

/** The pictures of an ordered card as the service prints it. */
export async function findPrintedSides(id: string) {
  const sides = await askResult<PrintedSides | null>(endpointTable.previewPostcard, { id })
  return { front: sides?.positiveImg, back: sides?.backgroundImg }
}
