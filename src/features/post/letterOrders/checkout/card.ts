import { priceOf } from '@/core/format'
import { openPage, type Route, returnTo } from '@/core/pages'
import type { PostcardTemplate } from '@/core/store'
import { findCardTemplate, isWide, newCard, printedFields } from '@/features/post/postcards'
import type { SoldOut } from './checkoutKinds'
import type { Contents } from './contents'

const front = 'pages/postcard/postcard_img/postcard_img'
const chooser = 'pages/postcard/postcard_template/postcard_template'
const steps: Route[] = [
  front,
  chooser,
  'pages/postcard/postcard_back/postcard_back',
  'pages/postcard/postcard_preview/postcard_preview',
  'pages/postcard/postcard_topay/postcard_topay',
]

/** From the photo to the checkout. They close with the card that they were for. */
export const isCardStep = (route: Route) => steps.includes(route)

/** As the service sells it now. The card keeps the record that was chosen: at another price it is still the same card. */
let onSale: Partial<PostcardTemplate> = {}

export async function renewTemplate(): Promise<SoldOut | undefined> {
  const now = await findCardTemplate(newCard.template.templateId)
  if (!now) return { what: '明信片模板', step: chooser }
  onSale = now
  return undefined
}

/** The front is composed anew with it. */
export async function chooseTemplate() {
  await returnTo(front)
  await openPage(chooser)
}

/** The postcard that is being made; nothing while it is not finished. */
export function postcardContents(): Contents | undefined {
  const { template, text, placement, front, back } = newCard
  if (!template.templateId || !text || !front || !back) return undefined
  const { cost: money, discountCost } = onSale.templateId === template.templateId ? onSale : template
  return {
    order: { emailTemplateId: template.templateId, ...printedFields(newCard) },
    costs: [{ label: '模板费用', price: priceOf({ money, discountCost }) }],
    postageLabel: '邮寄费用',
    goods: [],
    sides: [
      { name: '明信片正面', picture: front, isLying: isWide(placement) },
      { name: '明信片背面', picture: back },
    ],
  }
}
