/*
 * Holds what the letter service sells and answers the app's questions about it. The price list is
 * one shared state, built from small tables by the helpers above it; the panel actions change it
 * in place, and later requests and `itemOf` see the change. Ids are put together from type, grade
 * and size, and they are the link to the discounts, to the kept paper drawings and to the items
 * that orders name. A change to how an id is built must reach all of these.
 */
import { needs, okByCode, operations, page, refuse } from '../../server/operations'
import { panelAction } from '../../server/panelAction'
import { onFirstDay, state } from '../../server/state'
import { picture } from '../../world/files'
import { drawPaper, type Motif, paperOf } from './papers'

/** Something for sale, in yuan. */
interface Item {
  id: string
  title: string
  money: number
}

interface PhotoPackage extends Item {
  imgNumber: number
  /** "0" printed photos, "1" pages of a handwritten letter. */
  type: '0' | '1'
  /**
   * Missing on pages of a handwritten letter, which have no kind of photo paper.
   */
  grade?: number
}

interface TextPackage extends Item {
  textNumber: number
  idx: number
  /** "0" typed, "1" copied out with a pen. */
  type: '0' | '1'
}

interface Template extends Item {
  typeName: string
  brimTop: number
  brimBottom: number
  brimLeft: number
  brimRight: number
  templateColor: string
  fontSize: number
  rowHeight: number
  templateCount: number
  motif: Motif
}

interface Postage extends Item {
  /** 2 where only postcards go by it. */
  useScope?: 2
  /**
   * Counts from 1 among the postages for letters, and again from 1 among those for postcards.
   */
  idx: number
  reminder: string
}

/**
 * The factor multiplies the photo prices and is left out of what the app gets.
 */
const grades = [
  { grade: 1, title: '普通相纸', trait: '经济实惠', factor: 0.8 },
  { grade: 2, title: '光面相纸', trait: '色彩清晰', factor: 1 },
  { grade: 3, title: '绒面相纸', trait: '不易褪色', factor: 1.5 },
]

/** By how many photos or pages they hold. The last of each holds any number, for its price each. */
const photoPrices = { 0: 0, 1: 2, 2: 3.5, 3: 5, 6: 9, 9: 12, 20: 1.5 }
/**
 * Here 15 is the open-ended size: 1.8 is the price of one page, not of fifteen.
 */
const pagePrices = { 1: 2, 2: 3.5, 3: 5, 5: 8, 15: 1.8 }

function photoPackages(
  prices: Record<number, number>,
  unit: string,
  own: Pick<PhotoPackage, 'type' | 'grade'>,
  factor = 1,
) {
  const sizes = Object.keys(prices).map(Number)
  // The largest size is the open-ended one, so a larger number added to a table takes over that
  // role, and its price is then read as the price for each.
  const most = Math.max(...sizes)
  // Six photos of grade 2 become `photos-2-6` at 9 yuan, and two of grade 3 cost 3.5 × 1.5 = 5.25.
  // Rounding to cents removes the remains of the multiplication. Size 0 is the choice to send no
  // photos.
  return sizes.map((imgNumber) => ({
    id: `${unit === '张' ? `photos-${own.grade}` : 'pages'}-${imgNumber}`,
    title: imgNumber === most ? '更多' : imgNumber ? `${imgNumber}${unit}` : '不寄照片',
    money: Math.round((prices[imgNumber] ?? 0) * factor * 100) / 100,
    imgNumber,
    ...own,
  }))
}

/**
 * Keys of an object are texts, so the size is turned back into a number. Whole-number keys come in
 * rising order, which makes `idx` follow the size.
 */
const textPackages = (type: TextPackage['type'], prices: Record<number, number>) =>
  Object.entries(prices).map(([textNumber, money], at) => ({
    id: `text-${type}-${textNumber}`,
    title: `${textNumber}字`,
    textNumber: Number(textNumber),
    idx: at + 1,
    money,
    type,
  }))

/**
 * What a template sets for itself is spread last and wins over the defaults. The id gets its
 * prefix here: "child" becomes `template-child`, the name under which its discount is listed.
 */
const template = (
  id: string,
  title: string,
  typeName: string,
  money: number,
  own: Partial<Template> = {},
): Template => ({
  id: `template-${id}`,
  title,
  typeName,
  money,
  brimTop: 3,
  brimBottom: 3,
  brimLeft: 2,
  brimRight: 2,
  templateColor: '#333333',
  fontSize: 24,
  rowHeight: 1.6,
  templateCount: 0,
  motif: 'plain',
  ...own,
})

/**
 * The place in this list makes the id, from `template-season-1` to `template-season-11`, so a name
 * put in between would shift the ids of those after it.
 */
const seasons = ['立春', '清明', '立夏', '端午', '立秋', '中秋', '重阳', '立冬', '冬至', '小年', '除夕']

/** Everything that the letter service sells, goods apart. */
export const priceList = state('letterPrices', () => ({
  photos: [
    ...grades.flatMap(({ grade, factor }) => photoPackages(photoPrices, '张', { type: '0', grade }, factor)),
    ...photoPackages(pagePrices, '页', { type: '1' }),
  ] as PhotoPackage[],
  texts: [
    ...textPackages('0', { 300: 2, 600: 3, 1000: 5, 3000: 10 }),
    ...textPackages('1', { 300: 8, 600: 14, 1000: 20 }),
  ] as TextPackage[],
  templates: [
    template('plain', '素白信纸', '简约', 0, { templateCount: 5210 }),
    template('lines', '横线信纸', '简约', 1, { templateCount: 2304, motif: 'lines' }),
    template('home', '家的方向', '亲情', 2, { templateCount: 1871, templateColor: '#5a3a1b', motif: 'home' }),
    template('child', '孩子的画', '亲情', 3, { templateCount: 940, fontSize: 28, motif: 'child' }),
    ...seasons.map((name, at) =>
      template(`season-${at + 1}`, `${name}问候`, '节日', 2, {
        templateCount: 120 - at * 7,
        motif: 'blossom',
      }),
    ),
  ],
  postages: [
    { id: 'post-registered', title: '挂号信', money: 5, idx: 1, reminder: '' },
    {
      id: 'post-express',
      title: '邮政特快',
      money: 20,
      idx: 2,
      reminder: '特快邮件需要本人签收。\n部分单位只接收挂号信，请先向单位确认。',
    },
    { id: 'post-plain', title: '平信', money: 1.2, idx: 3, reminder: '平信没有物流信息，无法查询是否送达。' },
    { id: 'card-post-plain', useScope: 2, title: '平邮', money: 1.5, idx: 1, reminder: '' },
    { id: 'card-post-registered', useScope: 2, title: '挂号', money: 4.5, idx: 2, reminder: '' },
    {
      id: 'card-post-express',
      useScope: 2,
      title: '邮政特快',
      money: 18,
      idx: 3,
      reminder: '特快邮件需要本人签收。\n部分单位只接收平邮和挂号，请先向单位确认。',
    },
  ] as Postage[],
  /** What some of them cost for now. */
  discounts: { 'photos-2-6': 8, 'template-child': 2, 'post-registered': 4.2, 'text-0-1000': 4.5 } as Record<
    string,
    number
  >,
}))

onFirstDay('letter papers', () => {
  // Kept under the template's own id, by which `drawLetter` finds it. The seasons begin at place 4
  // with hue 188, and steps of 47 keep neighbours apart in colour.
  for (const [at, { id, motif }] of priceList.templates.entries()) drawPaper(id, motif, at * 47)
})

panelAction('信件涨价', () => {
  // Discounts are prices of their own and stay as they are: `text-0-1000` goes from 5 to 6 yuan,
  // but its discount price remains 4.5.
  for (const one of priceList.texts) one.money += 1
  return '信件的文字贵了1元'
})

panelAction('停售一种信纸', () => {
  // Takes the first one left, and gives undefined once the list is empty. The paper already drawn
  // is not removed, so letters ordered on it can still be printed.
  const gone = priceList.templates.shift()
  return gone ? `${gone.title}已停售` : '信纸都已停售'
})

/** Finds what an order names. */
export function itemOf<Kind extends 'photos' | 'texts' | 'templates' | 'postages'>(kind: Kind, id: unknown) {
  // The id comes from a request and may be anything; strict comparison lets only the exact text
  // match.
  const item = (priceList[kind] as Item[]).find((one) => one.id === id)
  // Callers get an item or this refusal, so they need no check for a missing one.
  if (!item) throw refuse('所选的套餐已下架，请重新选择')
  return item as (typeof priceList)[Kind][number]
}

/**
 * For lists that are sent without paging: the count is simply the number of rows.
 */
const whole = (rows: object[]) => okByCode({ data: rows, count: rows.length })

/**
 * Types are compared as texts, so 0 and "0" find the same packages. A package without a grade
 * passes whatever grade is asked for, which is how the pages of a handwritten letter are found.
 */
export default operations({
  getEmailImgSpecs: needs('type', ({ server }) =>
    whole(
      grades.map(({ factor: _, ...grade }) => ({
        id: `grade-${grade.grade}`,
        ...grade,
        absolutePhotoUrl: picture(server, grade.title, '600x400'),
      })),
    ),
  ),

  getmailbox_pic_price: needs('type status imgType', ({ data }) =>
    whole(
      priceList.photos.filter(
        ({ type, grade }) =>
          type === String(data.type) && (grade === undefined || grade === Number(data.grade)),
      ),
    ),
  ),

  mailtextlist: needs('type status', ({ data }) =>
    whole(priceList.texts.filter(({ type }) => type === String(data.type))),
  ),

  getmailbox_modeltype: needs('status', () => {
    // Taken from the templates still on sale, in the order of their first appearance, so a type
    // disappears with its last template.
    const names = [...new Set(priceList.templates.map(({ typeName }) => typeName))]
    return whole(names.map((title) => ({ id: `type-${title}`, title })))
  }),

  getmailbox_models: needs('pageNo pageSize status typeName=', ({ data, server }) => {
    // An empty type name means all templates.
    const own = priceList.templates.filter(({ typeName }) => !data.typeName || typeName === data.typeName)
    const { data: rows, ...counts } = page(own, data)
    // The motif serves only the drawing and is dropped; the addresses of the two pictures take its
    // place.
    const withPictures = rows.map(({ motif: _, ...one }) => ({ ...one, ...paperOf(server, one.id) }))
    return okByCode({ data: withPictures, ...counts, pageNo: Number(data.pageNo) })
  }),

  getDiscount: needs('targets', ({ data }) => {
    const ids = (data.targets as { targetId: string }[]).map(({ targetId }) => targetId)
    // Targets without a discount are left out, so the answer may be shorter than the question and
    // has to be matched by `targetId`.
    const found = ids.filter((id) => id in priceList.discounts)
    return okByCode(found.map((targetId) => ({ targetId, discountCost: priceList.discounts[targetId] })))
  }),
})
