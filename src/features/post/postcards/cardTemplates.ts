import { endpointTable } from '@/core/server'
import type { PostcardTemplate } from '@/core/store'
import { allRows, askPage, type ListPage } from '@/core/use'
import { withDiscounts } from '@/features/money/discounts'

/** A page of the templates that are sold, of one class or of all, at the prices for now. */
export async function cardTemplates(
  pageNo: number,
  { templateClassifyId = '', pageSize = 10 } = {},
): Promise<ListPage<PostcardTemplate>> {
  const wish = { condition: { templateClassifyId, isEnable: 'Y' }, page: { pageNo, pageSize } }
  const { rows, pageCount } = await askPage<PostcardTemplate>(endpointTable.getTemplateList, wish)
  return { rows: await withDiscounts(rows, ({ templateId }) => templateId), pageCount }
}

/** As it is sold now; nothing when it is not any more. */
export async function findCardTemplate(id?: string) {
  const sold = id ? await allRows((pageNo) => cardTemplates(pageNo, { pageSize: 100 })) : []
  return sold.find(({ templateId }) => templateId === id)
}
