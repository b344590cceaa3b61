/*
 * Turns a tap on a listed message into a payment, a hint that payment is being confirmed, or the
 * opened message.
 */
import { showToast, whileLoading } from '@/core/notices'
import { useGoOn } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { useAction } from '@/core/use'
import { type FamilyMessage, isBeingPaid, isReceived, openMessage, openPayment } from '../../service'
import { isKeptBack, markRead } from '../reading'

/** Opens a message from its list; one from inside once it is marked as read. */
export function useMessageOpening() {
  const goOn = useGoOn()
  return useAction(async (message: FamilyMessage) => {
    if (isKeptBack(message))
      return isBeingPaid(message) ? showToast('正在确认付款。如果还没付，请点“去支付”') : openPayment(message)
    try {
      if (isReceived(message) && message.viewStatus !== '1') await whileLoading(() => markRead(message, '1'))
    } catch (failure) {
      // Returning here keeps an unread message closed when marking it fails, so a later tap can
      // try again.
      return tellFailure(failure)
    }
    await goOn(() => openMessage(message))
  }).run
}
