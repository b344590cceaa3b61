import type { Priced } from '@/core/format'
import { askResult, type Endpoint, endpointTable, type Page, type Received, rowsOf } from '@/core/server'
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
  const discounts = rowsOf(await askResult<Discount[]>(endpointTable.getDiscount, { targets }))
  return items.map((item) => {
    const discount = discounts.find(({ targetId }) => targetId === idOf(item))
    return { ...item, discountCost: Number(discount?.discountCost) || 0 }
  })
}

/** Something that the service sells, at the prices for now: a page of it, or where it answers without pages, all. */
export async function askPriced<Item extends Priced>(
  endpoint: Endpoint,
  wish: object,
): Promise<ListPage<Received<Item>>> {
  const result = await askResult<Partial<Page<Item>> | Item[] | null>(endpoint, wish)
  const { data, pageCount = 1 } = Array.isArray(result) ? { data: result } : (result ?? {})
  return { rows: await withDiscounts(rowsOf(data), ({ id }) => id), pageCount }
}
