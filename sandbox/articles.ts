/*
 * Answers the request for a pop-up advert with its paragraphs joined into rich text, or with an
 * empty list when the id is unknown.
 */
import { ok, operations } from './server/operations'

/** What stands behind the adverts over home. */
const adverts: Record<string, string[]> = {
  'advert-1': [
    '写给亲人的第一封信，由我们免费寄出。',
    '在首页打开信件服务，写下想说的话，选好收信的亲人就可以了。',
  ],
}

export default operations({
  getPopUpBannerList({ data }) {
    const paragraphs = adverts[data.id]
    return ok({
      data: paragraphs
        ? [{ id: data.id, richText: paragraphs.map((text) => `<p>${text}</p>`).join('') }]
        : [],
    })
  },
})
