/*
 * Loads the message a page was opened with and adds whether it is withheld for its fee and why a
 * refund was denied. A missing id or message gives null.
 */
import { onShow } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { useRecord } from '@/core/use'
import { readRefund } from '../../orders'
import { type FamilyMessage, isFeeDue, isReceived, knownUnit, readMessage } from '../../service'
import { isKeptBack, markRead } from '../reading'

const isRefundRefused = ({ payStatus }: FamilyMessage) => payStatus === '6'

async function whyNoRefund(message: FamilyMessage) {
  if (!isRefundRefused(message) || !message.refundId) return undefined
  // A failed lookup is told, then becomes undefined, so the message still loads.
  const refund = await readRefund(message.refundId).catch((failure) => void tellFailure(failure))
  return refund?.denyReason
}

/** One message, read anew whenever the page is shown: it may have been paid, checked or read meanwhile. */
export function useMessage() {
  const shown = useRecord(async (messageId: string) => {
    const message = messageId ? await readMessage(messageId) : undefined
    if (!message) return null
    // Without the unit's terms, isKeptBack would withhold any message with a fee due.
    if (isFeeDue(message)) await knownUnit()
    const isHidden = isKeptBack(message)
    // Not awaited: a failed mark must not hold up the reading.
    if (isReceived(message) && !isHidden && message.viewStatus !== '1') markRead(message, 1).catch(() => {})
    return { ...message, isHidden, denyReason: await whyNoRefund(message) }
  })
  onShow(({ messageId = '' }) => shown.load(messageId))
  return shown
}
