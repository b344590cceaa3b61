import { ref, watch } from 'vue'
import { whileLoading } from '@/core/notices'
import { type AppointmentRecord, tellFailure } from '@/core/server'
import { useTimer } from '@/core/use'
import { useDepositWindows } from '../deposit/useDepositWindows'
import type { RecordKind } from './kinds'

/** One booking. When its time to pay is over, the server is asked what has become of it. */
export function useBooking({ read }: Pick<RecordKind, 'read'>) {
  const booking = ref<AppointmentRecord>()
  const failed = ref(false)
  const windows = useDepositWindows(() => (booking.value ? [booking.value] : []))
  const timer = useTimer()
  let id = ''
  /** Milliseconds until the server is asked again whether it has cancelled what was not paid in time. */
  let patience = 1500

  /** True when the server has answered. */
  async function look() {
    try {
      const found = await read(id)
      if (!found) throw { message: '未查询到该预约' }
      booking.value = found
      failed.value = false
    } catch (failure) {
      failed.value = true
      tellFailure(failure, '查询预约详情失败')
    }
    return !failed.value
  }

  async function load(wanted = id) {
    id = wanted
    await whileLoading(look).catch(() => {
      failed.value = true
    })
  }

  // Each answer is a new record, so it goes on until the server has settled it or cannot be reached.
  watch(
    () => booking.value && windows.isOver(booking.value) && booking.value,
    (unsettled) => {
      if (!unsettled) return
      timer.after(patience, look)
      patience *= 2
    },
  )

  return { booking, failed, windows, look, load }
}
