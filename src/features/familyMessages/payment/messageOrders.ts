import { fenOf } from '@/core/format'
import { closePages } from '@/core/pages'
import { askResult, endpointTable, type Failure, isRefusal, messageOf } from '@/core/server'
import type { Coupon } from '@/features/money/coupons'
import {
  isSame,
  type OrderService,
  type OrderStanding,
  orderKind,
  type PayData,
  type PayMethod,
} from '@/features/money/payment'
import {
  type FamilyMessage,
  findSent,
  forgetDraft,
  heldMessage,
  isBeingPaid,
  isPaid,
  isWritingPage,
  type MessageWish,
  messageKindOf,
  messageKinds,
  nameOfWish,
  payModes,
  readMessage,
  readUnpaid,
  sendMessage,
} from '../service'

interface Seen {
  /** What people have seen as to be paid, in fen. */
  due: number
}

/** One that waits on the phone. */
interface NewMessage extends Seen {
  message: MessageWish
  coupon?: Coupon
}

/** One that has an order: sent, or to be read for a fee. */
interface PlacedMessage extends Seen {
  messageId: string
}

/** In fen; nothing without a price. */
export const dueOf = (price?: number, off?: number) =>
  Number.isFinite(price) ? Math.max(0, fenOf(price) - fenOf(off)) : undefined

/** False once the money is there or on its way. */
export async function giveUp(messageId: string) {
  try {
    await askResult(endpointTable.changeOrderStatus, { messageId, payStatus: '0' })
    return true
  } catch (failure) {
    if (isRefusal(failure)) return false
    throw failure
  }
}

const refusal = (message: string) => ({ status: 0, message }) satisfies Failure

/** People may have paid on another phone, and the server may ask for more than they have seen. */
async function isStillDue(messageId: string, due: number) {
  const message = await readUnpaid(messageId)
  if (isPaid(message)) return false
  if (isBeingPaid(message) && !(await giveUp(messageId)))
    throw refusal('上一次付款还在确认中，请稍后查看，不要重复支付')
  if (dueOf(message.originalPrice, message.couponPrice) !== due)
    throw refusal('价格刚刚有变化，请核对后再支付')
  return true
}

async function pay(messageId: string, method: PayMethod, { due }: Seen) {
  // No money has moved yet, so whatever fails here is as certain as a refusal.
  const isDue = await isStillDue(messageId, due).catch((failure) => {
    throw refusal(messageOf(failure))
  })
  if (!isDue) return undefined
  const wish = { messageId, payMode: String(payModes[method]) }
  const paid = await askResult<{ payData?: PayData } | null>(endpointTable.familyMessagePay, wish)
  return method === 'balance' ? undefined : paid?.payData
}

const standings: Record<string, OrderStanding['is']> = {
  1: 'paid',
  2: 'paid',
  7: 'closed',
  8: 'paid',
  10: 'settling',
}
type Status = Pick<FamilyMessage, 'payStatus'>

const payment = (read: (messageId: string) => Promise<Status>, looks: number) =>
  ({
    pay,
    giveUp,
    looks,
    standing: async (messageId) => ({ is: standings[(await read(messageId)).payStatus] ?? 'unpaid' }),
    // The order records show it.
    endsWithPage: true,
  }) satisfies Partial<OrderService<Seen>>

const paymentOfSent = payment(readMessage, 11)

const isComposer = (route: Parameters<typeof isWritingPage>[0]) =>
  isWritingPage(route) && !Object.values(messageKinds).some(({ payPage }) => payPage === route)

const heldAs = ({ messageMode }: MessageWish) => heldMessage(messageKindOf(messageMode)?.heldAs)

/** Of one that people have given up: they may have paid the same since. */
export const extraText = ({ message }: NewMessage) =>
  `之前没有成功的${nameOfWish(message)}后来也提交了，还没有付款。如果已经重新发送，就不用再付款，它会自动取消；否则请到Sorvenda(Lumakett)的“订单记录”里付款。`

/** Ordering is sending. */
export const newMessages = orderKind<NewMessage>({
  ...paymentOfSent,
  name: 'newFamilyMessage',
  unpaidText: ({ message }) =>
    `${nameOfWish(message)}已经提交，还没有付款。要发出去，请到Sorvenda(Lumakett)的“订单记录”里付款；不付会自动取消。`,
  async place({ message, coupon }) {
    const { messageId, heard, ...waiting } = heldAs(message).read() ?? {}
    // An earlier attempt has come to its end while people were on their way here again.
    if (messageId && isSame(waiting, message)) return { code: messageId }
    const code = await sendMessage(message, { couponId: coupon?.couponId ?? '', couponRecId: coupon?.id })
    // Not a refusal, so that it is looked for.
    if (!code) throw { errMsg: 'a message without an id' }
    return { code }
  },
  async find({ at, wish }) {
    const found = await findSent({ at, wish: wish.message })
    return found.map(({ messageId }) => ({ code: messageId }))
  },
  isForSame: (found, wish) => isSame(found.message, wish.message),
  /** Nobody is to send it again. */
  forget({ message }, { code }) {
    forgetDraft(message)
    const held = heldAs(message)
    if (!isSame(held.read(), message)) return
    held.write({ ...message, messageId: code })
    void closePages(isComposer)
  },
})

const placed = (name: string, how: ReturnType<typeof payment>) =>
  orderKind<PlacedMessage>({ ...how, name, place: async ({ messageId }) => ({ code: messageId }) })

export const sentMessages = placed('sentFamilyMessage', paymentOfSent)

export const readingFees = placed(
  'familyMessageFee',
  payment((messageId) => askResult<Status>(endpointTable.tmFamilyMessageGetOrderStatus, { messageId }), 1),
)
