import type { StoreFields } from './fields'
import type { CartLine, CartTotals, Goods, GoodsGroup } from './records'

type Shop = Pick<StoreFields, 'cartList' | 'productsList' | 'oldProductsList' | 'selectPorducts'>

interface PricedCart extends CartTotals {
  selectPorductsList: CartLine[]
  selectPorductsListParam: { id: string; goodsId: string; amount: number }[]
}

/** The store's changes to the shop: its goods lists and the cart. */
export const cart = {
  /** Takes the cart as the server has it, and counts all goods by it. */
  takeCart(this: Shop, lines: CartLine[]) {
    this.cartList = lines
    for (const goods of listed(this)) takeAmount(goods, lines)
  },

  /** Takes a goods list as the server sends it; `classify` keeps it ungrouped, for the category menu. */
  allProductsStore(this: Shop, { productsList, classify }: { productsList: Goods[]; classify?: boolean }) {
    for (const goods of productsList) takeAmount(goods, this.cartList)
    if (classify) this.oldProductsList = productsList
    else this.productsList = grouped(productsList)
  },

  /** Lists show goods as they were found last. */
  renewGoods(this: Shop, found: Partial<Goods>) {
    for (const goods of listed(this)) {
      const { id, goodsId, amount } = goods
      if (id === found.id) Object.assign(goods, found, { goodsId, amount })
    }
  },

  listAddPorductsCart(this: Shop, { porduct }: { porduct: Goods }) {
    countTo(this, porduct, porduct.amount + 1)
  },

  listRemovePorductsCart(this: Shop, { porduct }: { porduct: Goods }) {
    countTo(this, porduct, porduct.amount - 1)
  },

  /** Goods that are added to an order already placed are counted here and not in the server's cart. */
  addPorductsCart(this: Shop, { porduct }: { porduct: Goods }) {
    const line = lineOf(this, porduct)
    if (line) setAmount(line, line.amount + 1)
    else {
      const { price } = porduct
      this.cartList.push(Object.assign(porduct, { amount: 1, checked: true, allPrice: price, isAmend: true }))
    }
  },

  removePorductCart(this: Shop, { porduct }: { porduct: Goods }) {
    const line = lineOf(this, porduct)
    if (!line) return
    setAmount(line, line.amount - 1)
    if (line.amount <= 0) this.cartList.splice(this.cartList.indexOf(line), 1)
  },

  checkCartItem(this: Shop, { porduct }: { porduct: Pick<Goods, 'goodsId'> }) {
    const line = lineOf(this, porduct)
    if (line) line.checked = !line.checked
  },

  checkAllcartList(this: Shop, { allChecked }: { allChecked: boolean }) {
    for (const line of this.cartList) line.checked = allChecked
  },

  amendDeleteProduct(this: Shop, { porduct }: { porduct: Pick<Goods, 'goodsId'> }) {
    const line = lineOf(this, porduct)
    if (line) this.cartList.splice(this.cartList.indexOf(line), 1)
  },

  /** Hands the priced cart to the checkout. */
  selectPorductsCart(this: Shop, { porducts }: { porducts: PricedCart }) {
    const { selectPorductsList: list, selectPorductsListParam, money, ...total } = porducts
    this.selectPorducts = { list, selectPorductsListParam, total: { ...total, money: money || 0 } }
  },
}

const lineOf = (shop: Shop, { goodsId }: Pick<Goods, 'goodsId'>) =>
  shop.cartList.find((line) => line.goodsId === goodsId)

function setAmount(line: CartLine, amount: number) {
  line.amount = amount
  line.allPrice = amount * line.price
}

function takeAmount(goods: Goods, lines: CartLine[]) {
  goods.amount = 0
  goods.goodsId = goods.id
  for (const line of lines) {
    if (line.goodsId !== goods.id || line.status !== 1) continue
    goods.amount = Math.max(line.amount, 0)
    if (line.isAmend) goods.isAmend = line.isAmend
  }
}

/** One goods row may stand on several lists; all of them show the same count. */
function countTo(shop: Shop, porduct: Goods, amount: number) {
  porduct.amount = amount
  for (const goods of listed(shop)) {
    if (goods.goodsId === porduct.goodsId) goods.amount = amount
  }
}

const listed = ({ productsList, oldProductsList }: Shop) => [
  ...productsList.flatMap((parent) => parent.foods.flatMap((child) => child.foods)),
  ...oldProductsList,
]

/** In the order in which the categories first appear. */
function grouped(rows: Goods[]): GoodsGroup[] {
  return unique(rows.map((goods) => goods.parentCategory)).map((parentCategory) => {
    const ofParent = rows.filter((goods) => goods.parentCategory === parentCategory)
    const foods = unique(ofParent.map((goods) => goods.childCategory)).map((childCategory) => ({
      childCategory,
      foods: ofParent.filter((goods) => goods.childCategory === childCategory),
    }))
    return { parentCategory, foods }
  })
}

const unique = <T>(values: T[]) => [...new Set(values)]
