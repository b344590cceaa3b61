import type { PhotoPlacement } from '@/core/store'
import { keptFile } from '@/platform/keptFiles'
import { loadPicture, pictureOf } from '@/platform/photos'
import { printed, printSide } from '../printSide'
import { centreOf, isWide, radians } from './placement'

async function photoOf(id: string) {
  const file = await keptFile(id)
  if (!file) throw new Error('The photo is not on this phone any more')
  return pictureOf(file)
}

/**
 * The photo in its frame as people see it, for the printer: a wide one lies on its side, its upper edge to the right.
 * `frameFile` is the address of a downloaded picture: with any other, a phone may not give out what was drawn.
 */
export async function composeFront(photoId: string, frameFile: string, placement: PhotoPlacement) {
  const [photo, frame] = await Promise.all([photoOf(photoId), loadPicture(frameFile)])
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
