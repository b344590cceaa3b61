import { ref, watch } from 'vue'
import { goBack, onLoad, onShow, useInSight } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { latestOnly, useRecord } from '@/core/use'
import { isUnpaid, useTimeToPay } from '../../service'
import { readMessageOrder } from '../messageOrder'
import { readRefund } from '../refunds/refunds'

/** An order as it stands whenever people look at it, with the time that is left to pay it and its refund. */
export function useMessageOrder() {
  const loaded = useRecord(readMessageOrder)
  let messageId = ''
  const read = () => loaded.load(messageId)
  onLoad((query) => {
    messageId = query.messageId ?? ''
  })
  onShow(read)

  const isInSight = useInSight()
  /** Whoever pays it meanwhile is left alone: it is read anew once they are back. */
  const { start, timeLeft } = useTimeToPay(() => isInSight() && goBack())

  const refundStatus = ref('')
  const findRefund = latestOnly(readRefund, (refund) => {
    refundStatus.value = refund?.status ?? ''
  })

  watch(loaded.record, (order) => {
    start(order && isUnpaid(order) ? order.remainTime : undefined)
    if (order?.refundId) findRefund(order.refundId).catch(tellFailure)
  })

  return { loaded, refundStatus, timeLeft, read }
}
