import { type Route, supersede } from '@/core/pages'
import { store } from '@/core/store'

/** How the family writes: typed, photographed, or copied out with a pen by the service. */
export type Writing = 'typed' | 'photographed' | 'byPen'

/** What the draft in the store has become. */
export function writingOf({ orderWrite, isPenOrLine } = store): Writing {
  if (orderWrite === 'photo') return 'photographed'
  return isPenOrLine === 'line' ? 'typed' : 'byPen'
}

/** The way of a letter, as its step bar shows it; `goods` are offered on the way. */
export const letterSteps = ({ writing = 'typed' as Writing, goods = store.hasShop } = {}) => [
  '选择照片',
  '填写信件',
  ...(writing === 'photographed' ? [] : ['选择模板']),
  ...(goods ? ['选择商品'] : []),
  '确认支付',
]

const steps: Route[] = [
  'pages/e_mailbox/mailbox_img',
  'pages/e_mailbox/write_text',
  'pages/e_mailbox/write_pen',
  'pages/e_mailbox/write_photo',
  'pages/e_mailbox/write_model',
  'pages/e_mailbox/prevent_look',
  'pages/e_mailbox/shop',
  'pages/e_mailbox/topay',
]

/** From the photos to the checkout. They close with the letter that they were for. */
export const isLetterStep = (route: Route) => steps.includes(route)

/** Back to a step, which is opened anew: what it sold when it was left may have changed. */
export const repeatStep = (step: Route) =>
  supersede((route) => steps.indexOf(route) >= steps.indexOf(step), step)

/** The goods have become an order, or a part of one. What was not chosen stays in the cart. */
export const clearGoods = () => Object.assign(store, { selectPorducts: { list: [], total: {} } })

/** The letter has become an order. How it was written stays until the next letter sets it. */
export function clearDraft() {
  Object.assign(store, {
    mailpiclist: [],
    mailpic_specs: {},
    mailpic_meal: {},
    standard_meal: {},
    writepiclisturl: [],
    write_meal: {},
    write_standard_meal: {},
    mailtext: '',
    mailtext_meal: {},
    model_type: {},
    actmailmodel: {},
    mailCollectionData: {},
  })
  clearGoods()
}
