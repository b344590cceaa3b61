import { isPageOpen } from '@/core/pages'
import { inTime } from '@/core/sending'
import { pause, useAction } from '@/core/use'
import { isAwaited, mayBalancePay } from '@/features/money/payment'
import { announce, inform } from '@/ui'
import {
  heldMessage,
  isBeingPaid,
  isPaid,
  isPayable,
  type MessageKind,
  messageKindOf,
  nameOfWish,
  openMessageHome,
  readMessage,
} from '../service'

/** Nobody has written the same again by then. */
const longestLook = 10_000

/** "unsure": its money may be on its way. */
async function standingOf(messageId: string) {
  let message = await readMessage(messageId)
  if (!isPaid(message)) {
    // One odd answer denies no payment.
    await pause(1000)
    message = await readMessage(messageId)
  }
  if (isPaid(message)) return 'paid'
  if (!isPayable(message)) return 'closed'
  const mayBePaid = isBeingPaid(message) || isAwaited(messageId) || mayBalancePay({ code: messageId })
  return mayBePaid ? 'unsure' : 'unpaid'
}

const news = {
  unpaid: '已经提交，还没有查到付款。不用再发：如果没付过，请到“订单记录”里付款；不付会自动取消。',
  unsure: '已经提交，还不能确定是否已付款。不用再发，请到“订单记录”里查看。',
}

/**
 * People may leave a payment before its result is there, and the phone may end the app meanwhile: no page is left to tell
 * what became of the message. They hear of it here, before they write the same again and pay twice.
 */
export const { run: tellOrdered } = useAction(async ({ heldAs }: MessageKind) => {
  const slot = heldMessage(heldAs)
  const held = slot.read()
  if (!held?.messageId || isPageOpen(messageKindOf(held.messageMode)!.payPage)) return

  const is = await inTime(standingOf(held.messageId), longestLook).catch(() => 'unsure' as const)
  if (!slot.isOwn() || (is === 'unsure' && held.isUnsure)) return
  const name = nameOfWish(held)
  if (is === 'paid') await inform(`${name}已支付成功，不用再发。`)
  else if (is !== 'closed') {
    const msg = name + news[is]
    if (await announce({ msg, cancelLabel: '我知道了', successLabel: '查看订单' }))
      void openMessageHome('4-0')
  }
  // Who signs out has not read it, and the next message may wait in its place by now.
  if (!slot.isOwn() || slot.read()?.messageId !== held.messageId) return
  slot.write(is === 'unsure' ? { ...held, isUnsure: true } : undefined)
})
