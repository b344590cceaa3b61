import { ref } from 'vue'
import { numFilter } from '@/core/format'
import { openPage, vouched } from '@/core/pages'
import { useSending } from '@/ui'
import { refundApplications } from '../refunds/refunds'

/** Asks, and then applies for all of the usable deposit. */
export function useDepositRefund(onNotMade: () => unknown) {
  const sending = useSending(refundApplications, {
    what: '退款申请',
    check: '查看退款记录',
    otherwise: '网络错误',
    describe: (_, { predictMoney }) => `${numFilter(predictMoney)}元的押金退款申请已提交`,
    show: () => openPage('pages/myProperty/deposit/refundList'),
    onMade: () => openPage('pages/myProperty/deposit/success', vouched()),
    onNotMade,
  })

  /** The amount that people are asked about is the one that is sent. */
  const refundable = ref(0)
  const isAsking = ref(false)
  function applyRefund(usable: number) {
    refundable.value = usable
    isAsking.value = true
  }
  function apply() {
    if (!isAsking.value) return
    isAsking.value = false
    return sending.submit({ predictMoney: refundable.value })
  }

  return { refundable, isAsking, applyRefund, apply, ...sending }
}
