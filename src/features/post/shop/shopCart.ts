import { givenUp, showToast, whileLoading } from '@/core/notices'
import { api, numbered, rowsOf, tellFailure } from '@/core/server'
import { type CartLine, type Goods, store } from '@/core/store'
import { latestOnly } from '@/core/use'

/** It has been taken off sale since it was put into the cart. */
export const isLapsed = ({ status }: CartLine) => Number(status) !== 1

/** On their way to the server. The store has them already. */
const changes = new Set<Promise<unknown>>()

/** The cart as the server has last told it. */
let told: Awaited<ReturnType<typeof findLines>> | undefined

function showTold() {
  if (told?.isOwn()) store.takeCart(told.lines.map((line) => ({ ...line })))
}

/** The mark of a line as the server writes it: it may be missing, and then the line is ticked. */
const isTicked = ({ checked }: { checked?: unknown }) => Number(checked ?? 1) !== 0

const withNumbers = numbered('amount', 'status')

async function findLines() {
  // Or the cart would come without them, and people would see their taps undone.
  await Promise.allSettled(changes)
  const { id } = store.familyinfo
  const { shopType } = store
  const { result } = await api.shop.shopCartGoodsList()
  return {
    lines: rowsOf(result?.data).map((line) => ({ ...withNumbers(line), checked: isTicked(line) })),
    isOwn: () => id === store.familyinfo.id && shopType === store.shopType,
  }
}

const read = latestOnly(findLines, (found) => {
  told = found
  showTold()
})
let newest: Promise<void> | undefined

/** Reads the cart anew, and with it how many of each goods lie in it. One that is overtaken ends with the newest. */
export async function readCart() {
  newest = read()
  let awaited: typeof newest
  do {
    awaited = newest
    await awaited
  } while (awaited !== newest)
}

/** For those who go on with the cart that they see: it fails when a change of theirs has not arrived. */
export const confirmCart = () => Promise.all(changes).then(readCart)

/**
 * Sends a change, and then shows what the cart holds, whatever became of that. People may give up waiting: amounts and
 * marks are sent whole, so a change that still arrives does no harm when it is sent again. Answers whether it was made.
 */
async function changeCart(send: () => Promise<unknown>, isMade: () => boolean) {
  const change = whileLoading(send)
  changes.add(change)
  try {
    await change
    await whileLoading(readCart)
    return true
  } catch (failure) {
    if (failure === givenUp) {
      showTold()
      readCart().catch(() => {})
    } else await whileLoading(readCart).catch(showTold)
    // Only its answer may have been lost, and whoever is told to try again would buy one more.
    if (isMade()) return true
    tellFailure(failure, '请求失败，请重试')
    return false
  } finally {
    changes.delete(change)
  }
}

const lineOf = ({ goodsId }: Pick<Goods, 'goodsId'>) => store.cartList.find((one) => one.goodsId === goodsId)

export const removeLines = (lines: readonly CartLine[]) =>
  changeCart(
    () => api.shop.shopDelGoods(lines.map(({ id }) => id)),
    () => !lines.some(lineOf),
  )

const sendMark = ({ id, goodsId }: CartLine, checked: boolean) =>
  api.shop.shopUpdateGoods({ id, goodsId, checked: checked ? '1' : '0' })

/** Ticked lines are bought, the others stay in the cart. */
export function markLines(lines: readonly CartLine[], checked: boolean) {
  const changed = lines.filter((line) => line.checked !== checked && !isLapsed(line))
  for (const line of changed) store.checkCartItem({ porduct: line })
  return changeCart(
    () => Promise.all(changed.map((line) => sendMark(line, checked))),
    () => changed.every((line) => lineOf(line)?.checked === checked),
  )
}

/** What people have just added they want to buy, whatever mark the server gives a new line. */
async function tickNew(goodsId: string) {
  const { result } = await api.shop.shopCartGoodsList()
  const added = rowsOf(result?.data).find((line) => line.goodsId === goodsId)
  if (added && Number(added.checked) !== 1) await sendMark(added, true)
}

/** One more, which is then bought, or one less. Every goods has one line in the cart. */
export function countGoods(goods: Goods, by: 1 | -1) {
  const { goodsId, stock } = goods
  if (by > 0 && stock != null && goods.amount >= stock) {
    showToast('已超过最大添加数量')
    return Promise.resolve(false)
  }
  const amount = goods.amount + by
  const line = lineOf(goods)
  if (by > 0) store.listAddPorductsCart({ porduct: goods })
  else store.listRemovePorductsCart({ porduct: goods })
  const isWantedAgain = by > 0 && line?.checked === false
  if (isWantedAgain) store.checkCartItem({ porduct: line })

  async function send() {
    if (!line) {
      await api.shop.shopSaveGoods({ userId: store.familyinfo.id, goodsId, amount })
      return tickNew(goodsId)
    }
    if (amount <= 0) return api.shop.shopDelGoods([line.id])
    // First, or a second try would add yet another one.
    if (isWantedAgain) await sendMark(line, true)
    return api.shop.shopUpdateGoods({ id: line.id, goodsId, amount })
  }
  return changeCart(send, () => (lineOf(goods)?.amount ?? 0) === amount)
}
