/*
 * Answers the shop's lists, its category tabs and the page of a single goods, all from the shared
 * catalogue. A list is filtered, sorted and cut into a page in that order, and only the rows left
 * over get their pictures.
 */
import { type Data, needs, ok, operations, page } from '../../server/operations'
import { paragraphs } from '../../world/markup'
import { type Goods, goods, goodsOnSale, isOnSale } from './catalogue'
import { goodsPicture, goodsPictures } from './pictures'

const row = (one: Goods, server: string) => ({ ...one, photoUrl: goodsPicture(server, one) })

/** The order that a list asks for: "goods.price", or "goods.sales desc" with the highest first. */
function sorted(rows: Goods[], order?: string) {
  // Only these three fields can be sorted by; any other text, or none, keeps the order of the
  // catalogue.
  const [, field, descends] = /^goods\.(price|sales|cretime)( desc)?$/.exec(order ?? '') ?? []
  if (!field) return rows
  const key = field as 'price' | 'sales' | 'cretime'
  const sign = descends ? -1 : 1
  // Sorts in place, so it must be given a copy. The caller passes the result of a filter; the
  // stored goods themselves would lose their order.
  return rows.sort((a, b) => sign * (a[key] < b[key] ? -1 : Number(a[key] > b[key])))
}

/**
 * An empty wish lets everything pass. The status is expected as text: '0' is truthy and selects
 * goods off sale.
 */
const asked =
  ({ status, parentName, childName }: Data) =>
  (one: Goods) =>
    (!status || one.status === Number(status)) &&
    (!parentName || one.parentCategory === parentName) &&
    (!childName || one.childCategory === childName)

/** By the parent category: what people should know before they send it. */
const advice: Record<string, string> = {
  书籍: '全新正版，平装无硬壳。不同单位收寄的图书不同，下单前请先向监管单位确认。',
  信纸信封: '无金属、无塑料封膜，适合寄给亲人使用。',
  生活用品: '无金属配件，独立包装。生活用品是否收寄，以监管单位的规定为准。',
}

const description = ({ parentCategory, childCategory }: Goods) =>
  `${paragraphs(`分类：${parentCategory} / ${childCategory}\n${advice[parentCategory]}`)}
<p><b>商品一旦寄出，不接受退款。</b></p>`

export default operations({
  shopGoodsList: needs('data.status page', ({ data: { data, page: part }, server }) => {
    const { data: rows, ...counts } = page(sorted(goods.filter(asked(data)), data.goodsSort), part)
    return ok({ data: rows.map((one) => row(one, server)), ...counts })
  }),

  shopClassifyList: ({ data }) => {
    // A set keeps the order of first appearance, and a category with nothing on sale drops out.
    const names = new Set(goods.filter(isOnSale).map(({ parentCategory }) => parentCategory))
    return ok([...names].filter((name) => !data.name || name === data.name).map((name) => ({ name })))
  },

  shopProductDetail: needs('id', ({ data, server }) => {
    const one = goodsOnSale(data.id)
    return ok({ ...row(one, server), photo: goodsPictures(server, one), detail: description(one) })
  }),
})
