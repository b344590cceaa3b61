import { showToast } from '@/core/notices'
import { supersede, vouched } from '@/core/pages'
import type { PayOutcome } from '@/features/money/payment'
import { isOnScreen } from '@/platform/foreground'
import { isWritingPage, openMessageHome } from '../service'
import { forgetOrder, noteHeard } from './heard'
import { giveUp } from './messageOrders'

export function showPaid(messageId: string) {
  forgetOrder(messageId)
  return supersede(
    isWritingPage,
    'pages/familyMessage/remarks/components/unit-master/pay-success',
    vouched({ messageId }),
  )
}

/** Leads on from an attempt that has come to its end; false while there is something left to do on the page. */
export async function leaveWith({ is, order }: PayOutcome<unknown>) {
  if (is === 'paid' || is === 'earlierPaid' || is === 'nothingDue') await showPaid(order.code)
  else if (is === 'notPaid') {
    await openMessageHome('4-1')
    showToast('支付失败，请检查订单状态后尝试重新支付', { duration: 3000 })
    if (isOnScreen()) noteHeard(order.code, 'unpaid')
  } else {
    // No payment app has opened, so the server is not to wait for it.
    if (is === 'appMissing') await giveUp(order.code).catch(() => {})
    return false
  }
  return true
}
