import { api, type GoodsQuery } from '@/core/server'
import { store } from '@/core/store'
import { useRecord } from '@/core/use'
import { readCart } from './shopCart'

const query = (parentName: string, goodsSort?: string): GoodsQuery => ({
  page: { pageNo: '', pageSize: '' },
  data: {
    status: '1',
    parentName,
    childName: '',
    categoryStatus: 'P',
    discount: 'Y',
    ...(goodsSort && { goodsSort }),
  },
})

/** What a shop sells, and its cart. Both lie in the store, where the goods page changes them, too. */
export function useShop({ category = '' } = {}) {
  const findGoods = async (goodsSort?: string) =>
    (await api.shop.shopGoodsList(query(category, goodsSort))).result

  const shop = useRecord(
    async () => {
      const wish = category ? { name: category } : {}
      const [goods, categories] = await Promise.all([
        findGoods(),
        api.shop.shopClassifyList(wish),
        readCart(),
      ])
      store.classifyList = categories.result ?? []
      store.allProductsStore({ productsList: goods?.data ?? [] })
      return { hasGoods: Boolean(goods?.pageCount) }
    },
    { otherwise: '请求失败，请重试' },
  )

  /** All goods in one row, in the order that `goodsSort` names. */
  async function listSorted(goodsSort: string) {
    const goods = await findGoods(goodsSort)
    store.allProductsStore({ productsList: goods?.data ?? [], classify: true })
  }

  return { shop, listSorted }
}
