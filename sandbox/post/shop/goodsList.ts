import { type Data, needs, ok, operations, page } from '../../server/operations'
import { paragraphs } from '../../world/markup'
import { type Goods, goods, goodsOnSale, isOnSale } from './catalogue'
import { goodsPicture } from './pictures'

const row = (one: Goods, server: string) => ({ ...one, photoUrl: goodsPicture(server, one) })

/** The order that a list asks for: "goods.price", or "goods.sales desc" with the highest first. */
function sorted(rows: Goods[], order?: string) {
  const [, field, descends] = /^goods\.(price|sales|cretime)( desc)?$/.exec(order ?? '') ?? []
  if (!field) return rows
  const key = field as 'price' | 'sales' | 'cretime'
  const sign = descends ? -1 : 1
  return rows.sort((a, b) => sign * (a[key] < b[key] ? -1 : Number(a[key] > b[key])))
}

const asked =
  ({ status, parentName, childName }: Data) =>
  (one: Goods) =>
    (!status || one.status === Number(status)) &&
    (!parentName || one.parentCategory === parentName) &&
    (!childName || one.childCategory === childName)

export default operations({
  shopGoodsList: needs('data.status page', ({ data: { data, page: part }, server }) => {
    const { data: rows, ...counts } = page(sorted(goods.filter(asked(data)), data.goodsSort), part)
    return ok({ data: rows.map((one) => row(one, server)), ...counts })
  }),

  shopClassifyList: ({ data }) => {
    const names = new Set(goods.filter(isOnSale).map(({ parentCategory }) => parentCategory))
    return ok([...names].filter((name) => !data.name || name === data.name).map((name) => ({ name })))
  },

  shopProductDetail: needs('id', ({ data, server }) => {
    const one = goodsOnSale(data.id)
    const { photoUrl } = row(one, server)
    return ok({ ...one, photoUrl, photo: [photoUrl], detail: paragraphs(one.name) })
  }),
})
