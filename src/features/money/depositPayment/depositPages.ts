import { goBack, openPage, type Route } from '@/core/pages'
import type { Row } from '@/core/store'
import type { ResultButton } from '@/ui'
import type { DepositWish } from './depositOrders'

interface DepositPages {
  pay: Route
  status: Route
  /** What is needed of a record that an opener hands over; nothing when it names no payment. */
  wishOf(payment: Row): DepositWish | undefined
  onward: ResultButton
  /** The status page is left by its buttons alone. */
  holds?: boolean
}

type Amount = number | string

export const depositPages: Record<'booking' | 'shortfall', DepositPages> = {
  booking: {
    pay: 'pages/aiphone/deposit/pay',
    status: 'pages/aiphone/deposit/pay_detail',
    wishOf: ({ id, price }) =>
      id && Number(price) >= 0 ? { id: String(id), price: Number(price) } : undefined,
    onward: { text: '订单记录', tap: () => openPage('pages/meetingPackage/video_meeting/video_record') },
    holds: true,
  },
  shortfall: {
    pay: 'pages/aiphone/deposit/paytotal',
    status: 'pages/aiphone/deposit/paytotal_detail',
    wishOf({ amount, appointIdList = [] }) {
      const bookings = appointIdList as string[]
      // Bookings that the deposit covers by now still wait for a payment, if only of 0.
      const isDue = Number(amount) > 0 || (Number(amount) === 0 && bookings.length > 0)
      return isDue ? { amount: amount as Amount, appointIdList: bookings } : undefined
    },
    onward: { text: '返回', tap: () => goBack() },
  },
}

export type DepositPagesName = keyof typeof depositPages
