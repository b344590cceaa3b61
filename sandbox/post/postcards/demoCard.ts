/*
 * Makes a finished postcard for the sandbox in the shape that the app would send. The photo
 * decides between landscape and portrait, and from that follow the frame, the size of the front
 * and the default place of the photo. Both sides are then composed and served under names made
 * from the given id, so each card needs an id of its own.
 */
import type { PhotoPlacement } from '../../../src/core/store'
import { timeText } from '../../server/clock'
import { served } from '../../world/files'
import { type Photo, photoOf } from '../../world/photos'
import { composeBack, composeFront } from './composed'
import { templateOf, templateRow } from './templates'

interface Wish {
  photo: Photo
  template: string
  greeting: string
  signature?: string
  place?: Partial<PhotoPlacement>
}

/** What the app would send for a card with this photo. */
export function demoCard(id: string, { photo, template, greeting, signature = '妈妈', place }: Wish) {
  const { address, width, height } = photoOf(photo)
  const row = templateRow('/server/', templateOf(template))
  // A square photo counts as wide.
  const isWide = width >= height
  const [bgWidth, bgHeight] = isWide ? [345, 213] : [213, 345]
  const imageWidth = isWide ? 324 : 216
  // Keeps the shape of the photo: 1200 × 900 becomes 324 × 243. On a front 213 high that gives a
  // top of -15, so the same strip is cut off above and below.
  const imageHeight = (imageWidth * height) / width
  // A given place is spread last and wins field by field. Left and top are worked out from the
  // default size, so whoever changes the size should give them too.
  const postImage: PhotoPlacement = {
    bgWidth,
    bgHeight,
    left: (bgWidth - imageWidth) / 2,
    top: (bgHeight - imageHeight) / 2,
    imageWidth,
    imageHeight,
    scale: 1,
    angle: 0,
    oScale: 1,
    ...place,
  }
  // The frame has to lie the same way as the front, or it would be stretched.
  const front = () => composeFront(address, isWide ? row.previewUrl : row.positiveUrl, postImage)
  const date = timeText().slice(0, 10).replace(/-/g, '.')
  const back = () => composeBack(row.backgroundUrl, greeting, signature, date)
  return {
    emailTemplateId: template,
    tmEmailOrderContent: { emailContent: greeting, emailAllContent: signature },
    tmEmailOrderPhotoList: [{ photoUrl: served('/server/', `${id}-front`, front) }],
    pdfUrl: served('/server/', `${id}-back`, back),
    postcardImg: address,
    params: JSON.stringify({
      postcardTemplate: { ...row, discountCost: 0 },
      postImage,
      postcardImg: address,
    }),
  }
}
