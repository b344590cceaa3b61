import { dateFormat } from '@/core/format'
import { isPageOpen } from '@/core/pages'
import { inTime } from '@/core/sending'
import { pause, useAction } from '@/core/use'
import { isAwaited, mayBalancePay } from '@/features/money/payment'
import { announce, inform } from '@/ui'
import { forgetOrder, noteHeard } from '../payment'
import {
  type FamilyMessage,
  type HeldMessage,
  heldMessage,
  isBeingPaid,
  isPaid,
  isPayable,
  knownUnit,
  type MessageKind,
  messageKinds,
  nameOfWish,
  openMessageHome,
  openMessageOrder,
  readMessage,
} from '../service'

/** Nobody has written the same again by then. */
const longestLook = 10_000

async function readSurely(messageId: string) {
  const message = await readMessage(messageId)
  if (isPaid(message)) return message
  // One odd answer denies no payment.
  await pause(1000)
  return readMessage(messageId)
}

/** "unsure": its money may be on its way, or nothing was found out. */
function standingOf(messageId: string, message?: FamilyMessage) {
  if (!message) return 'unsure'
  if (isPaid(message)) return 'paid'
  // Nobody gives back what was never paid.
  if (message.payStatus === '7' && !message.refundId) return 'cancelled'
  if (!isPayable(message)) return 'refunded'
  const mayBePaid = isBeingPaid(message) || isAwaited(messageId) || mayBalancePay({ code: messageId })
  return mayBePaid ? 'unsure' : 'unpaid'
}

const news = {
  paid: '已支付成功，不用再发。',
  cancelled: '没有付款，已经取消。',
  unpaid: '已经提交，还没有查到付款。不用再发：如果没付过，请到“订单记录”里付款；不付会自动取消。',
  unsure: '已经提交，还不能确定是否已付款。不用再发，请到“订单记录”里查看。',
}

/** Whoever has heard that it is unpaid knows that it will be cancelled. */
const isNews = (is: keyof typeof news, heard: HeldMessage['heard']) =>
  is === 'paid' || !heard || (heard === 'unsure' && is !== 'unsure')

/** The list shows the orders at the chosen unit alone. */
async function showOrder(messageId: string, syoufk: string) {
  const chosen = await inTime(knownUnit(), 1000).catch(() => undefined)
  const isListed = (chosen?.data?.syoufk ?? syoufk) === syoufk
  await (isListed ? openMessageHome('4-0') : openMessageOrder(messageId))
}

const isPaying = () => Object.values(messageKinds).some(({ payPage }) => isPageOpen(payPage))

/**
 * People may leave a payment before its result is there, and the phone may end the app meanwhile: no page is left to tell
 * what became of the message. They hear of it here, before they write the same again and pay twice.
 */
export const { run: tellOrdered } = useAction(async ({ heldAs }: MessageKind) => {
  await tellOf(heldMessage(heldAs))
  await tellOf(heldMessage('earlierMessage'), true)
})

async function tellOf(slot: ReturnType<typeof heldMessage>, isEarlier = false) {
  const messageId = slot.read()?.messageId
  if (!messageId || isPaying()) return

  const message = await inTime(readSurely(messageId), longestLook).catch(() => undefined)
  const is = standingOf(messageId, message)
  const held = slot.read()
  // By now people may be paying for the next message, and are not to think that this is about it.
  if (!slot.isOwn() || held?.messageId !== messageId || isPaying()) return
  if (is === 'refunded') return forgetOrder(messageId)

  const hasNews = isNews(is, held.heard)
  // The last one may have the same name.
  const sentAt = isEarlier && dateFormat('（m月d日H:MM）', message?.sendTime)
  const msg = nameOfWish(held) + (sentAt || '') + news[is]
  if (is === 'paid' || is === 'cancelled') {
    if (hasNews) await inform(msg)
    forgetOrder(messageId)
  } else if (hasNews) {
    const wantsOrder = await announce({ msg, cancelLabel: '我知道了', successLabel: '查看订单' })
    noteHeard(messageId, is)
    if (wantsOrder) await showOrder(messageId, held.syoufk)
  }
}
