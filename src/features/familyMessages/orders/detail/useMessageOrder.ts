import { computed, ref, watch } from 'vue'
import { goBack, onLoad, onShow, useInSight } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { latestOnly, useCountdown, useRecord, useTimer } from '@/core/use'
import { secondsToPay, timeToPayText } from '../../service'
import { readMessageOrder } from '../messageOrder'
import { readRefund } from '../refunds/refunds'

const lastSight = 1000

/** An order as it stands whenever people look at it, with the time that is left to pay it and its refund. */
export function useMessageOrder() {
  const loaded = useRecord(readMessageOrder)
  let messageId = ''
  const read = () => loaded.load(messageId)
  onLoad((query) => {
    messageId = query.messageId ?? ''
  })
  onShow(read)

  const countdown = useCountdown()
  const lapse = useTimer()
  const isInSight = useInSight()
  /** Whoever pays it meanwhile is left alone: it is read anew once they are back. */
  const close = () => isInSight() && goBack()

  const refundStatus = ref('')
  const findRefund = latestOnly(readRefund, (refund) => {
    refundStatus.value = refund?.status ?? ''
  })

  watch(loaded.record, (order) => {
    const seconds = order?.payStatus === '0' && order.remainTime ? secondsToPay(order.remainTime) : 0
    countdown.start(seconds)
    lapse.stop()
    if (seconds) lapse.after(seconds * 1000 + lastSight, close)
    if (order?.refundId) findRefund(order.refundId).catch(tellFailure)
  })

  return { loaded, refundStatus, timeLeft: computed(() => timeToPayText(countdown.left.value)), read }
}
