import { askUnrefused, endpointTable } from '@/core/server'

interface PrintedSides {
  positiveImg?: string
  backgroundImg?: string
}

/** The pictures of an ordered card as the service prints it. */
export async function findPrintedSides(id: string) {
  const sides = await askUnrefused<PrintedSides | null>(endpointTable.previewPostcard, { id })
  return { front: sides?.positiveImg, back: sides?.backgroundImg }
}
