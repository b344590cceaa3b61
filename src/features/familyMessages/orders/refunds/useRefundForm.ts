/*
 * Runs the refund form for a message or a plan. The opener's query gives the order, find loads
 * what is shown of it, and apply checks the reason before useSending carries it to refundRequests.
 */
import { ref } from 'vue'
import { showToast } from '@/core/notices'
import { goBack, onLoad } from '@/core/pages'
import { useRecord } from '@/core/use'
import { complain, useLeaving, useSending } from '@/ui'
import { refundRequests } from './applications'
import { type PaidOrder, type RefundableName, refundables } from './refundable'

export const longestReason = 200

/** Asks for the money of an order back. The reason stays until the application has arrived. */
export function useRefundForm(of: RefundableName) {
  const { orderFor, find } = refundables[of]
  const loaded = useRecord(find)
  const order = ref<PaidOrder>()
  onLoad((query) => {
    order.value = orderFor(query)
    return loaded.load(order.value)
  })

  const reason = ref('')
  // Spreading counts code points, so an emoji that takes two UTF-16 units counts once. The
  // complaint comes as soon as 200 are reached, not only beyond.
  const tellFull = () =>
    complain([[...reason.value].length >= longestReason, `退款原因最多${longestReason}字`])

  const { submit, ...sending } = useSending(refundRequests, {
    what: '退款申请',
    check: '查看订单是否在退款',
    otherwise: '连接超时，请稍后重试',
    describe: () => '您的退款申请已提交',
    onMade() {
      showToast('提交成功')
      return goBack()
    },
    onNotMade: loaded.retry,
  })

  const { busy, isUnclear } = sending
  // Leaving is a concern only while a written reason is neither being sent nor waiting on an
  // unclear answer.
  useLeaving(() => Boolean(reason.value.trim()) && !busy.value && !isUnclear.value)

  function apply() {
    if (!order.value || complain([!reason.value.trim(), '退款原因不能为空'])) return
    return submit({ of, order: order.value, refundReason: reason.value })
  }

  return { loaded, order, reason, tellFull, apply, ...sending }
}
