import type { Priced } from '@/core/format'
import type { Route } from '@/core/pages'
import { store } from '@/core/store'
import { allRows } from '@/core/use'
import { type Writing, writingOf } from './draft'
import { photoPackages, type TextWriting, templatePage, textPackages } from './priceLists'

/** Something that a letter is made of, as its order names it. */
interface Part {
  what: string
  /** Where it is chosen. */
  step: Route
  /** Where the draft keeps it. */
  fields: readonly (
    | 'mailpic_meal'
    | 'standard_meal'
    | 'write_meal'
    | 'write_standard_meal'
    | 'mailtext_meal'
    | 'actmailmodel'
  )[]
  /** What is sold now. */
  find(): Promise<readonly Priced[]>
}

const photos: Part = {
  what: '照片套餐',
  step: 'pages/e_mailbox/mailbox_img',
  fields: ['mailpic_meal', 'standard_meal'],
  find: async () => (store.mailpic_meal.id ? photoPackages('0', { grade: store.mailpic_specs.grade }) : []),
}
const pages: Part = {
  what: '手写信套餐',
  step: 'pages/e_mailbox/write_photo',
  fields: ['write_meal', 'write_standard_meal'],
  find: () => photoPackages(1),
}
const text = (writing: TextWriting, step: Route): Part => ({
  what: '字数套餐',
  step,
  fields: ['mailtext_meal'],
  find: () => textPackages(writing),
})
const template: Part = {
  what: '信纸模板',
  step: 'pages/e_mailbox/write_model',
  fields: ['actmailmodel'],
  find: async () =>
    store.actmailmodel.id ? allRows((pageNo) => templatePage(pageNo, { pageSize: 100 })) : [],
}

const parts: Record<Writing, readonly Part[]> = {
  typed: [photos, text('typed', 'pages/e_mailbox/write_text'), template],
  byPen: [photos, text('byPen', 'pages/e_mailbox/write_pen'), template],
  photographed: [photos, pages],
}

/** Gives the draft the prices for now, since an order is charged by those. Answers what is not sold any more. */
export async function renewPrices(): Promise<Pick<Part, 'what' | 'step'> | undefined> {
  const own = parts[writingOf()]
  const lists = await Promise.all(own.map(({ find }) => find()))
  for (const [at, part] of own.entries()) {
    for (const field of part.fields) {
      const { id } = store[field]
      const now = lists[at]?.find((one) => one.id === id)
      if (id && !now) return part
      if (now) Object.assign(store, { [field]: now })
    }
  }
  return undefined
}
