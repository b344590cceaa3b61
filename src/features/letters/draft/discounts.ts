import { askServer, endpointTable } from '@/core/server'
import type { Priced } from '@/core/store'

interface Discount {
  targetId: string
  discountCost: number | string
}

/** The same records, each with the price that it has for now. */
export async function withDiscounts<Item extends Priced>(items: readonly Item[]): Promise<Item[]> {
  if (!items.length) return []
  const targets = items.map(({ id }) => ({ targetId: id }))
  const { result } = await askServer<Discount[] | null>(endpointTable.getDiscount, { targets })
  return items.map((item) => {
    const discount = result?.find(({ targetId }) => targetId === item.id)
    return { ...item, discountCost: Number(discount?.discountCost) || 0 }
  })
}
