import type { App } from '../support/app'
import type { Server } from '../support/server'

/** How many of which goods, by their numbers, lie in the cart of the letter home's shop. */
export async function fillCart(server: Server, amounts: Record<number, number>) {
  for (const [goods, amount] of Object.entries(amounts))
    await server.askElsewhere('family-1', 'tamsel-general/app/tmShopCart/saveGoods', {
      userId: 'family-1',
      goodsId: `goods-${goods}`,
      amount,
    })
}

/** The shop of the letter home, where goods are sent alone. */
export async function openShop(app: App) {
  await app.open('pages/home/home')
  await app.tap('商城')
  await app.answer('仅邮寄商品')
}

/** How many of these goods lie in the cart, with the buttons that change it; in the menu or in the cart's sheet. */
export const countOf = (app: App, name: string) => app.top.getByRole('group', { name: `${name}的数量` })
export const addOne = (app: App, name: string) =>
  countOf(app, name).getByRole('button', { name: '增加一件' }).click()
export const removeOne = (app: App, name: string) =>
  countOf(app, name).getByRole('button', { name: '减少一件' }).click()
