import { onShow } from '@/core/pages'
import { askResult, endpointTable, tellFailure } from '@/core/server'
import { useRecord } from '@/core/use'
import {
  defaultUnit,
  type FamilyMessage,
  isFeeDue,
  isReceived,
  readMessage,
  refreshDefaultUnit,
} from '../../service'
import { isKeptBack, markRead } from '../reading'

/** The unit has refused to pay the money back. */
const isRefundRefused = ({ payStatus }: FamilyMessage) => payStatus === '6'

async function whyNoRefund({ refundId }: FamilyMessage) {
  if (!refundId) return ''
  const refund = await askResult<{ denyReason?: string } | null>(endpointTable.refundRecordDetail, {
    id: refundId,
  }).catch((failure) => void tellFailure(failure))
  return refund?.denyReason ?? ''
}

/** One message, read anew whenever the page is shown: it may have been paid, checked or read meanwhile. */
export function useMessage() {
  const shown = useRecord(async (messageId: string) => {
    const message = await readMessage(messageId)
    if (!message) return null
    if (isFeeDue(message) && !defaultUnit.value) await refreshDefaultUnit()
    const isHidden = isKeptBack(message)
    if (isReceived(message) && !isHidden && message.viewStatus !== '1') markRead(message).catch(() => {})
    return { ...message, isHidden, denyReason: isRefundRefused(message) ? await whyNoRefund(message) : '' }
  })
  onShow(({ messageId = '' }) => shown.load(messageId))
  return shown
}
