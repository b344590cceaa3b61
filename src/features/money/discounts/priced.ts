import type { Priced } from '@/core/format'
import { askServer, type Endpoint, endpointTable, type Page } from '@/core/server'
import type { ListPage } from '@/core/use'

interface Discount {
  targetId: string
  discountCost: number | string
}

/** The same records, each with the price that it has for now. */
export async function withDiscounts<Item>(
  items: readonly Item[],
  idOf: (item: Item) => string,
): Promise<(Item & { discountCost: number })[]> {
  if (!items.length) return []
  const targets = items.map((item) => ({ targetId: idOf(item) }))
  const { result } = await askServer<Discount[] | null>(endpointTable.getDiscount, { targets })
  return items.map((item) => {
    const discount = result?.find(({ targetId }) => targetId === idOf(item))
    return { ...item, discountCost: Number(discount?.discountCost) || 0 }
  })
}

/** Something that the service sells, at the prices for now: a page of it, or where it answers without pages, all. */
export async function askPriced<Item extends Priced>(
  endpoint: Endpoint,
  wish: object,
): Promise<ListPage<Item>> {
  const { result } = await askServer<Partial<Page<Item>> | Item[] | null>(endpoint, wish)
  const { data = [], pageCount = 1 } = Array.isArray(result) ? { data: result } : (result ?? {})
  return { rows: await withDiscounts(data, ({ id }) => id), pageCount }
}
