/*
 * Turns the app's request for a letter into the stored `Letter`, reading missing lists as empty
 * and working out with `photoNum` how many pictures were paid for.
 */
import type { Data } from '../../server/operations'
import { itemOf } from '../letters/prices'
import type { Letter } from './orders'

/**
 * A further package raises the number to what was sent, so 11 photos give 11; otherwise the
 * package's own `imgNumber` holds.
 */
const photoNum = (packageId: unknown, furtherId: unknown, count: number) =>
  furtherId ? count : itemOf('photos', packageId).imgNumber

/** A letter as it was ordered, with what was bought for it. */
export function letterOf(wish: Data): Letter {
  const { emailPhotoId, emailTextId, emailTemplateId, orderWrite, tmEmailOrderContent: content } = wish
  const photos = wish.tmEmailOrderPhotoList ?? []
  const pages = wish.tmEmailOrderResource ?? []
  return {
    orderWrite,
    emailContent: content.emailContent,
    emailAllContent: content.emailAllContent,
    photos,
    pages,
    photoNum: photoNum(emailPhotoId, wish.emailPhotoId_more, photos.length),
    writePhotoNum:
      orderWrite === '1' ? photoNum(wish.emailWritePhotoId, wish.emailWritePhotoId_more, pages.length) : 0,
    emailPhotoId,
    emailTextId,
    emailTemplateId,
  }
}
