/*
 * Decides what a tap on a listed message leads to: paying for it, being told to wait, or reading
 * it.
 */
import { showToast, whileLoading } from '@/core/notices'
import { useGoOn } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { useAction } from '@/core/use'
import { type FamilyMessage, isReceived, isUnpaid, openMessage, openPayment } from '../../service'
import { isKeptBack, markRead } from '../reading'

/** Opens a message from its list; one from inside once it is marked as read. */
export function useOpening() {
  const goOn = useGoOn()
  return useAction(async (message: FamilyMessage) => {
    // Among withheld messages, only an unpaid one leads to payment; the others get the hint to
    // wait.
    if (isKeptBack(message))
      return isUnpaid(message) ? openPayment(message) : showToast('查看费用正在支付，请稍后再试')
    try {
      if (isReceived(message) && message.viewStatus !== '1') await whileLoading(() => markRead(message))
    } catch (failure) {
      return tellFailure(failure)
    }
    await goOn(() => openMessage(message))
  }).run
}
