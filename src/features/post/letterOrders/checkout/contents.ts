import { fenOf, type Price, priceOf, utf16toEntities } from '@/core/format'
import { type CartLine, store } from '@/core/store'
import { letterMarkup, type PhotoChoice, photosPrice, writingOf } from '@/features/post/letters'

/** A line of the bill. */
export interface Cost {
  label: string
  price: Price
}

/** What a checkout takes money for, the way there apart. */
export interface Contents {
  /** The fields by which an order says so: with equal ones it is the same letter, or the same purchase. */
  order: object
  costs: readonly Cost[]
  postageLabel?: string
  goods: readonly CartLine[]
  /** What the goods add to the postage, in fen; missing where none can. */
  additionalPostage?: number
  /** Of a postcard: the ids of kept files. A wide front is printed on its side. */
  sides?: readonly { name: string; picture: string; isLying?: boolean }[]
}

type Part = Pick<Contents, 'order' | 'costs'>

const photographed = (): PhotoChoice => ({ meal: store.write_meal, standard: store.write_standard_meal })
const printed = (): PhotoChoice => ({ meal: store.mailpic_meal, standard: store.standard_meal })

/** By its id, and where it does not hold them all, the one for each further photo. */
const packageIds = ({ meal, standard }: PhotoChoice) => (standard.id ? [standard.id, meal.id] : [meal.id])

function writtenLetter(): Part | undefined {
  const { mailtext, mailtext_meal: meal, actmailmodel: template } = store
  if (!mailtext.trim() || !meal.id) return undefined
  return {
    order: {
      emailTextId: meal.id,
      emailTemplateId: template.id ?? 'xx',
      tmEmailOrderContent: {
        emailContent: utf16toEntities(mailtext),
        emailAllContent: letterMarkup(mailtext, template),
      },
      tmEmailOrderResource: [],
    },
    costs: [
      { label: '信件费用', price: priceOf(meal) },
      { label: '模板费用', price: priceOf(template) },
    ],
  }
}

function photographedLetter(): Part | undefined {
  const pages = store.writepiclisturl
  const [emailWritePhotoId, emailWritePhotoId_more] = packageIds(photographed())
  if (!pages.length || !emailWritePhotoId) return undefined
  const words = `${pages.length}张手写信`
  return {
    order: {
      emailWritePhotoId,
      emailWritePhotoId_more,
      emailTextId: '无',
      emailTemplateId: 'xx',
      tmEmailOrderContent: { emailContent: words, emailAllContent: words },
      tmEmailOrderResource: pages,
    },
    costs: [{ label: '信件费用', price: photosPrice(photographed(), pages.length) }],
  }
}

const letters = {
  typed: { code: '0', read: writtenLetter },
  photographed: { code: '1', read: photographedLetter },
  byPen: { code: '2', read: writtenLetter },
}

/** The letter of the draft; nothing while it is not finished. */
export function letterContents(): Contents | undefined {
  const { code, read } = letters[writingOf()]
  const letter = read()
  const photos = store.mailpiclist
  const [emailPhotoId, emailPhotoId_more] = packageIds(printed())
  // Where the service prints no photos, a letter goes without a package for them.
  if (!letter || (photos.length && !emailPhotoId)) return undefined
  const order = {
    orderWrite: code,
    emailPhotoId,
    emailPhotoId_more,
    checkAgreement: '1',
    tmEmailOrderPhotoList: photos,
    ...letter.order,
  }
  const costs = [{ label: '照片费用', price: photosPrice(printed(), photos.length) }, ...letter.costs]
  return { order, costs, goods: [], additionalPostage: 0 }
}

/** What was chosen in the shop; nothing while that is nothing. */
export function goodsContents(): Contents | undefined {
  const { list: goods = [], selectPorductsListParam: tmShopCart = [], total = {} } = store.selectPorducts
  if (!goods.length) return undefined
  const fullFen = fenOf(total.money)
  const fen = total.goodsDiscountCost ? fenOf(total.discountCost) : fullFen
  return {
    order: { tmShopCart },
    costs: [{ label: '商品费用', price: { fen, fullFen } }],
    goods,
    additionalPostage: fenOf(total.goodsAdditionalPostage),
  }
}

export function letterWithGoodsContents(): Contents | undefined {
  const letter = letterContents()
  const goods = goodsContents()
  if (!letter || !goods) return letter
  return {
    ...goods,
    order: { ...letter.order, ...goods.order },
    costs: [...letter.costs, ...goods.costs],
  }
}
