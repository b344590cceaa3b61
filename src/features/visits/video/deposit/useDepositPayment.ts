import { ref, watch } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { onHide } from '@/core/pages'
import { type AppointmentRecord, tellFailure } from '@/core/server'
import { useAction } from '@/core/use'
import { notPayableText, type Reminder } from '@/features/money/wallet'
import type { RecordKind } from '../records/recordKind'
import { depositNotice, payDeposit, unitDeposit, usableDeposit } from './depositTerms'
import type { DepositWindows } from './useDepositWindows'

/**
 * Asks for the deposit of a booking; the pop-up closes when the time to pay is over. The booking is read anew first,
 * since what the page shows may be from before a payment: `refresh` is then called in place of the pop-up.
 */
export function useDepositPayment(
  { read }: RecordKind,
  { secondsLeft }: DepositWindows,
  refresh: () => unknown,
) {
  const reminder = ref<Reminder>()
  const asked = ref<AppointmentRecord>()
  const close = () => {
    reminder.value = undefined
  }
  watch(
    () => asked.value && secondsLeft(asked.value) > 0,
    (canPay) => canPay || close(),
  )
  onHide(close)

  const { run: offer } = useAction(async ({ id, syoufk }: AppointmentRecord) => {
    const findAll = () => Promise.all([read(id), usableDeposit(), unitDeposit(syoufk)])
    try {
      const [booking, usable, ofUnit] = await whileLoading(findAll, { title: '加载中...' })
      if (!booking || secondsLeft(booking) === 0) {
        showToast(notPayableText(booking))
        return void refresh()
      }
      const terms = { ...ofUnit, usable, deposit: ofUnit.deposit ?? booking.depositAmount ?? 0 }
      asked.value = booking
      reminder.value = { ...depositNotice(terms), pay: () => payDeposit(id, terms) }
    } catch (failure) {
      tellFailure(failure, '押金信息查询失败，请稍后重试')
    }
  })

  return { reminder, offer }
}
