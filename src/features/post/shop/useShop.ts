import { givenUp } from '@/core/notices'
import { api, type GoodsQuery, rowsOf } from '@/core/server'
import { store } from '@/core/store'
import { latestOnly, useRecord } from '@/core/use'
import { readCart } from './shopCart'

/** The server then lists as many as it likes. */
const usualPage = { pageNo: '', pageSize: '' }

const query = (parentName: string, page = usualPage, goodsSort?: string): GoodsQuery => ({
  page,
  data: {
    status: '1',
    parentName,
    childName: '',
    categoryStatus: 'P',
    discount: 'Y',
    ...(goodsSort && { goodsSort }),
  },
})

/** The shop whose goods and cart lie in the store. Several pages show one, and take turns. */
let opened = ''

/**
 * What a shop sells, and its cart. Both lie in the store, where the goods page changes them, too. `firstPage` is what it
 * asks for as it opens.
 */
export function useShop({ category = '', firstPage = usualPage } = {}) {
  const name = () => [store.familyinfo.id, store.shopType, category].join()

  /** Nothing is taken any more for a shop that people have left for another one. */
  async function whileOpen<Found>(answers: Promise<Found>) {
    const found = await answers
    if (opened !== name()) throw givenUp
    return found
  }

  const findGoods = async (page?: typeof usualPage, goodsSort?: string) =>
    (await api.shop.shopGoodsList(query(category, page, goodsSort))).result

  const shop = useRecord(
    async () => {
      const wish = category ? { name: category } : {}
      const [goods, categories] = await whileOpen(
        Promise.all([findGoods(firstPage), api.shop.shopClassifyList(wish), readCart()]),
      )
      store.classifyList = rowsOf(categories.result)
      store.allProductsStore({ productsList: rowsOf(goods?.data) })
      return { hasGoods: Boolean(goods?.pageCount) }
    },
    { otherwise: '请求失败，请重试' },
  )

  /** For each time that it is shown. What another shop has left in the store is never seen in this one. */
  function open() {
    if (opened !== name()) shop.clear()
    opened = name()
    return shop.load()
  }

  /** All goods in one row, in the order that `goodsSort` names. */
  const listSorted = latestOnly(
    (goodsSort?: string) => whileOpen(findGoods(usualPage, goodsSort)),
    (goods) => store.allProductsStore({ productsList: rowsOf(goods?.data), classify: true }),
  )

  return { shop, open, listSorted }
}
