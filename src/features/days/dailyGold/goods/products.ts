import {
  askServer,
  endpointTable,
  type Page,
  type Received,
  rowsOf,
  unrefused,
  unrefusedByCode,
} from '@/core/server'
import { askGold } from '../activity'
import { sendForGold } from '../record/goldRecord'

/** A coupon that gold buys. */
export interface GoldProduct {
  activityId: string
  productId: string
  productName: string
  /** Its price. */
  gold: number
  /** How many are left, and how many more this family may take. */
  remain: number
  drawNum: number
  /** For lists; without it the first of the others. */
  omitImg?: string
  imgUrl: string[]
  /** Markup, on its own page only. */
  note?: string
}

const productOf = (found: Received<GoldProduct>): GoldProduct => ({ ...found, imgUrl: rowsOf(found.imgUrl) })

const pageSize = 11

export async function productPage(activityId: string, pageNo: number) {
  const wish = { page: { pageNo, pageSize }, data: activityId }
  const found = await askGold<Page<GoldProduct> | null>(endpointTable.activityProduct, wish, 'POST')
  return { rows: rowsOf(found?.data).map(productOf), pageCount: Math.ceil((found?.count ?? 0) / pageSize) }
}

export async function findProduct(activityId: string, productId: string) {
  const wish = { activityId, productId }
  const found = await askGold<GoldProduct | null>(endpointTable.getActivityProduct, wish)
  return found && productOf(found)
}

/** Its `gold` is what goes, below 0. */
export type Exchange = Pick<GoldProduct, 'activityId' | 'productId' | 'productName' | 'gold'>

export const exchanges = sendForGold<Exchange>('sentGoldExchange', async (wish) => {
  const { activityId, productId } = wish
  const found = await findProduct(activityId, productId)
  // The gold record is searched for the price that people have seen.
  if (found && found.gold !== -wish.gold) throw { status: 0, message: `价格有变，现在需要${found.gold}金币` }
  const reply = await askServer(endpointTable.coinproduct, { activityId, productId }, { method: 'GET' })
  if (!reply.status) throw reply
  // Too little gold: the service calls that a success.
  if (String(reply.code) === '0') throw { ...reply, code: 0, status: 0 }
  return unrefused(unrefusedByCode(reply))
})
