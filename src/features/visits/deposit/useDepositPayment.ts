import { ref, watch } from 'vue'
import { whileLoading } from '@/core/notices'
import { type AppointmentRecord, tellFailure } from '@/core/server'
import { useAction } from '@/core/use'
import type { Reminder } from '../PayReminder.vue'
import { depositNotice, payDeposit, unitDeposit, usableDeposit } from './depositTerms'
import type { DepositWindows } from './useDepositWindows'

/** Asks for the deposit of a booking; the pop-up closes when the time to pay is over. */
export function useDepositPayment({ secondsLeft }: DepositWindows) {
  const reminder = ref<Reminder>()
  const asked = ref<AppointmentRecord>()
  watch(
    () => asked.value && secondsLeft(asked.value) > 0,
    (canPay) => {
      if (!canPay) reminder.value = undefined
    },
  )

  const { run: offer } = useAction(async (booking: AppointmentRecord) => {
    const findTerms = async () => ({ usable: await usableDeposit(), ...(await unitDeposit(booking.syoufk)) })
    try {
      const terms = await whileLoading(findTerms, { title: '加载中...' })
      if (secondsLeft(booking) === 0) return
      asked.value = booking
      reminder.value = { ...depositNotice(terms), pay: () => payDeposit(booking.id, terms) }
    } catch (failure) {
      tellFailure(failure, '押金信息查询失败，请稍后重试')
    }
  })

  return { reminder, offer }
}
