import { dayText } from '../../server/clock'
import { refuse } from '../../server/operations'
import { state } from '../../server/state'

/** Something that is sent inside, with a letter or alone. Prices are in yuan. */
export interface Goods {
  id: string
  name: string
  price: number
  discountPrice?: number
  /** What one line of it adds to the postage. */
  additionalPostage: number
  parentCategory: string
  childCategory: string
  sales: number
  /** Without it there is no limit. */
  stock?: number
  cretime: string
  /** 1: on sale. */
  status: 0 | 1
}

/** Its number, by which it came into the shop; its name, price and sales; and what else is its own. */
type Offer = [
  number: number,
  name: string,
  price: number,
  sales: number,
  own?: Partial<Pick<Goods, 'discountPrice' | 'additionalPostage' | 'stock'>>,
]

const shelves: Record<string, Record<string, Offer[]>> = {
  书籍: {
    文学小说: [
      [3, '《平凡的世界》', 68, 12860, { discountPrice: 55, additionalPostage: 3 }],
      [6, '《活着》', 28, 9421, { discountPrice: 22.4, additionalPostage: 1 }],
      [7, '《西游记》', 45, 3310, { additionalPostage: 2 }],
      [8, '《三国演义》', 45, 4180, { additionalPostage: 2 }],
      [9, '《呼兰河传》', 26, 760, { additionalPostage: 1 }],
      [41, '《朝花夕拾》', 19.8, 512, { additionalPostage: 1 }],
    ],
    历史人文: [
      [10, '《史记故事》', 36, 1204, { additionalPostage: 1 }],
      [11, '《中国通史》', 58, 2033, { discountPrice: 46.4, additionalPostage: 2 }],
      [12, '《乡土中国》', 24, 1866, { additionalPostage: 1 }],
      [13, '《名人传》', 29.5, 640, { additionalPostage: 1 }],
    ],
    学习技能: [
      [4, '新华字典', 32, 8070, { additionalPostage: 2 }],
      [14, '《电工基础知识》', 39, 915, { additionalPostage: 1 }],
      [15, '《家常菜一学就会》', 35, 1420, { discountPrice: 29, additionalPostage: 1 }],
      [16, '《钢笔楷书字帖》', 15.8, 5230, { additionalPostage: 0.5 }],
      [17, '《普通话练习册》', 22, 388, { additionalPostage: 1, stock: 3 }],
      [42, '《汽车维修入门》', 42, 276, { additionalPostage: 1 }],
    ],
    健康生活: [
      [18, '《八段锦图解》', 25, 2780, { additionalPostage: 1 }],
      [19, '《好好睡觉》', 32, 530, { additionalPostage: 1 }],
      [20, '《与焦虑和解》', 38, 1120, { discountPrice: 32.5, additionalPostage: 1, stock: 0 }],
    ],
    法律常识: [
      [21, '《民法典》', 20, 3905, { additionalPostage: 1 }],
      [22, '《劳动合同法问答》', 26, 418, { additionalPostage: 1 }],
      [23, '《社区矫正法》', 12, 690, { additionalPostage: 0.5 }],
    ],
  },
  信纸信封: {
    信纸: [
      [2, '横线信纸 50张', 6.5, 7312, { discountPrice: 5.8, additionalPostage: 0.5 }],
      [24, '方格稿纸 40张', 6, 1540, { additionalPostage: 0.5 }],
      [25, '素白信纸 100张', 9.9, 2205, { additionalPostage: 1 }],
    ],
    信封: [
      [1, '回信邮资信封', 4.2, 23456],
      [26, '普通信封 10个', 3, 6120],
      [27, '牛皮纸大信封 5个', 5, 870],
    ],
    邮票: [
      [5, '邮票 10枚', 12, 10000],
      [28, '生肖邮票 4枚', 4.8, 1350, { stock: 20 }],
      [29, '纪念邮票小全张', 6, 96, { stock: 8 }],
    ],
    贺卡: [
      [30, '生日贺卡', 5, 2410],
      [31, '新年贺卡 3张', 9, 3008, { discountPrice: 7.5 }],
      [32, '空白明信片 10张', 8, 655],
    ],
  },
  生活用品: {
    衣物: [
      [33, '纯棉短袜 3双', 18, 4402, { additionalPostage: 1.5 }],
      [34, '纯棉背心', 22, 1780, { additionalPostage: 1.5 }],
      [35, '保暖内衣', 79, 2310, { discountPrice: 65, additionalPostage: 4 }],
    ],
    洗漱: [
      [36, '纯棉毛巾', 9.9, 5120, { additionalPostage: 1 }],
      [37, '软毛牙刷 2支', 7.5, 3660, { additionalPostage: 0.5 }],
      [38, '塑料梳子', 3.5, 905, { additionalPostage: 0.5 }],
    ],
    其他: [
      [39, '老花镜 塑料框 轻便防滑 200度', 25, 1033, { additionalPostage: 1 }],
      [40, '象棋 塑料', 16, 1490, { discountPrice: 13.8, additionalPostage: 2 }],
    ],
  },
}

const newest = 42

const onShelf = (parentCategory: string, childCategory: string, offers: Offer[]): Goods[] =>
  offers.map(([number, name, price, sales, own]) => ({
    id: `goods-${number}`,
    name,
    price,
    sales,
    additionalPostage: 0,
    ...own,
    parentCategory,
    childCategory,
    cretime: `${dayText((number - newest) * 9)} 09:00:00`,
    status: 1,
  }))

/** In the order in which the shop shows them: by their categories. */
export const goods = state<Goods[]>('goods', () =>
  Object.entries(shelves).flatMap(([parent, children]) =>
    Object.entries(children).flatMap(([child, offers]) => onShelf(parent, child, offers)),
  ),
)

export const isOnSale = ({ status }: Goods) => status === 1

export function goodsOnSale(id: unknown) {
  const found = goods.find((one) => one.id === id && isOnSale(one))
  if (!found) throw refuse('有商品已下架，请重新选择')
  return found
}

export function checkStock({ name, stock = Number.POSITIVE_INFINITY }: Goods, amount: number) {
  if (amount > stock) throw refuse(stock ? `${name}只剩${stock}件了` : `${name}已售完`)
}

export interface GoodsLine extends Goods {
  amount: number
}

/** What an order names, at the shop's own prices. */
export function goodsOf(wish: { goodsId: string; amount: number }[] = []): GoodsLine[] {
  return wish.map(({ goodsId, amount }) => {
    const found = goodsOnSale(goodsId)
    if (!(Number(amount) > 0)) throw refuse('请选择商品数量')
    checkStock(found, Number(amount))
    return { ...found, amount: Number(amount) }
  })
}

function sell(lines: GoodsLine[], sign: 1 | -1) {
  for (const { id, amount } of lines) {
    const sold = goods.find((one) => one.id === id)!
    sold.sales += sign * amount
    if (sold.stock !== undefined) sold.stock -= sign * amount
  }
}

export const takeFromStock = (lines: GoodsLine[]) => sell(lines, 1)
export const putBackIntoStock = (lines: GoodsLine[]) => sell(lines, -1)
