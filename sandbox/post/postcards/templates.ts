/*
 * Turns the table of designs into postcard classes and templates and answers the app's lists of
 * them and of the postages. The ids come from positions in that table, and the drawings and
 * discounts are tied to those ids. Reordering the designs therefore moves a discount to another
 * card. The panel actions change the stored templates and the shared price list in place, and
 * later requests read the changed values.
 */
import { needs, okByCode, operations, page, refuse } from '../../server/operations'
import { panelAction } from '../../server/panelAction'
import { onFirstDay, state } from '../../server/state'
import { priceList } from '../letters/prices'
import { designs } from './designs'
import { drawFrames, framesOf } from './frames'

interface PostcardTemplate {
  templateId: string
  templateName: string
  templateClassifyId: string
  /** In yuan. */
  cost: number
  useNum: number
  /** The greeting that it suggests. */
  copyText: string
}

const classes = Object.keys(designs).map((templateClassifyName, at) => ({
  templateClassifyId: `card-class-${at + 1}`,
  templateClassifyName,
}))

/**
 * Positions count from 1 in the ids but from 0 in the sum: the third card of the second class is
 * card-2-3, with 2860 - 410 - 2 * 97 = 2256 uses.
 */
const drawn = classes.flatMap(({ templateClassifyId, templateClassifyName }, row) =>
  designs[templateClassifyName]!.map(([templateName, cost, copyText, look], at) => ({
    template: {
      templateId: `card-${row + 1}-${at + 1}`,
      templateName,
      templateClassifyId,
      cost,
      useNum: 2860 - row * 410 - at * 97,
      copyText,
    },
    look,
  })),
)

/**
 * Copies, because a panel action raises the cost in place; without them the price rise would also
 * change the rows in drawn.
 */
const templates = state<PostcardTemplate[]>('postcardTemplates', () =>
  drawn.map(({ template }) => ({ ...template })),
)

/** What some of them, and one way of posting them, cost for now. */
const discounts = { 'card-1-3': 1.5, 'card-3-1': 2, 'card-post-registered': 3.8 }

onFirstDay('postcard templates', () => {
  for (const { template, look } of drawn) drawFrames(template.templateId, look)
  Object.assign(priceList.discounts, discounts)
})

/** The template that an order names. */
export function templateOf(id: unknown) {
  const template = templates.find(({ templateId }) => templateId === id)
  if (!template) throw refuse('所选的明信片模板已下架，请重新选择')
  return template
}

/** As the app gets it, with its pictures. */
export const templateRow = (server: string, template: PostcardTemplate) => ({
  ...template,
  ...framesOf(server, template.templateId),
})

panelAction('明信片涨价', () => {
  for (const one of templates) one.cost += 1
  return '明信片的模板都贵了1元'
})

panelAction('明信片折扣结束', () => {
  // Removes just the ids listed above, so other discounts in the shared price list stay.
  for (const id of Object.keys(discounts)) delete priceList.discounts[id]
  return '明信片的模板和邮寄都恢复原价'
})

panelAction('停售一种明信片', () => {
  // Takes the first template in list order; an empty list gives undefined and so the other
  // message.
  const gone = templates.shift()
  return gone ? `${gone.templateName}已停售` : '明信片都已停售'
})

export default operations({
  getTemplateTypeList: needs('condition.isEnable page.pageNo page.pageSize', ({ data }) =>
    okByCode(page(classes, data.page)),
  ),

  getTemplateList: needs('condition.isEnable page.pageNo page.pageSize', ({ data, server }) => {
    // An empty or absent class id asks for the templates of all classes.
    const { templateClassifyId } = data.condition
    const own = templates.filter(
      (one) => !templateClassifyId || one.templateClassifyId === templateClassifyId,
    )
    // Paging comes before the pictures, so frames are looked up just for the rows of this page.
    const { data: rows, ...counts } = page(own, data.page)
    return okByCode({
      data: rows.map((row) => templateRow(server, row)),
      ...counts,
      pageNo: Number(data.page.pageNo),
    })
  }),

  getPostTypeList: needs('useScope status', ({ data }) =>
    okByCode(priceList.postages.filter(({ useScope }) => useScope === Number(data.useScope))),
  ),
})
