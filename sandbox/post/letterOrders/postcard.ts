import { type Data, needs, okByCode, operations, refuse } from '../../server/operations'
import { fileAt } from '../../world/files'
import { postOrderOf } from './orders'

/** A postcard as it was ordered. Its two sides are pictures; the rest serves to change them. */
export interface Postcard {
  /** The greeting, and who signs it. */
  emailContent: string
  emailAllContent: string
  emailTemplateId: string
  front: string
  back: string
  /** The photo on the front, and how the front was composed. */
  postcardImg: string
  params: string
}

function side(address: unknown, name: string) {
  if (!address || !fileAt(String(address))) throw refuse(`明信片${name}图片缺失，请重新提交`)
  return String(address)
}

export const postcardOf = (wish: Data): Postcard => ({
  emailContent: wish.tmEmailOrderContent.emailContent,
  emailAllContent: wish.tmEmailOrderContent.emailAllContent ?? '',
  emailTemplateId: wish.emailTemplateId,
  front: side(wish.tmEmailOrderPhotoList?.[0]?.photoUrl, '正面'),
  back: side(wish.pdfUrl, '背面'),
  postcardImg: wish.postcardImg ?? '',
  params: wish.params,
})

/** Addresses within the stand-in hold on whatever port it runs; the app gets them whole. */
const whole = (server: string, address: string) => address.replace(/^\/server\//, server)

/** What the app needs to change it. */
export const postcardRow = (card: Postcard, server: string) => ({
  emailTemplateId: card.emailTemplateId,
  payMode: 2,
  params: card.params.replace(/"\/server\//g, `"${server}`),
  tmEmailOrderContent: { emailContent: card.emailContent, emailAllContent: card.emailAllContent },
  tmEmailOrderResource: [],
})

export default operations({
  previewPostcard: needs('id', ({ caller, data, server }) => {
    const { postcard } = postOrderOf(caller, data.id)
    if (!postcard) return refuse('该订单不是明信片')
    return okByCode({
      positiveImg: whole(server, postcard.front),
      backgroundImg: whole(server, postcard.back),
    })
  }),
})
