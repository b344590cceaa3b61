import type { PhotoPlacement } from '@/core/store'
import { downloadFile } from '@/platform/files'
import { keptFile } from '@/platform/keptFiles'
import { loadPicture } from '@/platform/photos'
import { printed, printSide } from '../printSide'
import { centreOf, isWide, radians } from './placement'

async function picture(address: string) {
  try {
    return await loadPicture(address)
  } finally {
    URL.revokeObjectURL(address)
  }
}

async function photoOf(id: string) {
  const file = await keptFile(id)
  if (!file) throw new Error('The photo is not on this phone any more')
  return picture(URL.createObjectURL(file))
}

/** The photo in its frame as people see it, for the printer: a wide one lies on its side, its upper edge to the right. */
export async function composeFront(photoId: string, frameUrl: string, placement: PhotoPlacement) {
  // A phone may not export a canvas with pictures of the network; one that it has downloaded is its own.
  const [photo, frame] = await Promise.all([photoOf(photoId), downloadFile(frameUrl).then(picture)])
  const { bgWidth, bgHeight, imageWidth, imageHeight, scale, angle } = placement
  return printSide((paper) => {
    if (isWide(placement)) {
      paper.translate(printed.width, 0)
      paper.rotate(Math.PI / 2)
      paper.scale(printed.height / bgWidth, printed.width / bgHeight)
    } else paper.scale(printed.width / bgWidth, printed.height / bgHeight)
    paper.save()
    const { x, y } = centreOf(placement)
    paper.translate(x, y)
    paper.rotate(radians(angle))
    paper.scale(scale, scale)
    paper.drawImage(photo, -imageWidth / 2, -imageHeight / 2, imageWidth, imageHeight)
    paper.restore()
    paper.drawImage(frame, 0, 0, bgWidth, bgHeight)
  })
}
