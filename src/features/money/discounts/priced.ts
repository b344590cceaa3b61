import type { Priced } from '@/core/format'
import { askServer, type Endpoint, endpointTable, type Page } from '@/core/server'
import type { ListPage } from '@/core/use'

interface Discount {
  targetId: string
  discountCost: number | string
}

/** The same records, each with the price that it has for now. */
async function withDiscounts<Item extends Priced>(items: readonly Item[]): Promise<Item[]> {
  if (!items.length) return []
  const targets = items.map(({ id }) => ({ targetId: id }))
  const { result } = await askServer<Discount[] | null>(endpointTable.getDiscount, { targets })
  return items.map((item) => {
    const discount = result?.find(({ targetId }) => targetId === item.id)
    return { ...item, discountCost: Number(discount?.discountCost) || 0 }
  })
}

/** A page of something that the service sells, at the prices for now. */
export async function askPriced<Item extends Priced>(
  endpoint: Endpoint,
  wish: object,
): Promise<ListPage<Item>> {
  const { result } = await askServer<Partial<Page<Item>> | null>(endpoint, wish)
  return { rows: await withDiscounts(result?.data ?? []), pageCount: result?.pageCount ?? 1 }
}
