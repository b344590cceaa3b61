import { showToast } from '@/core/notices'
import { endpointTable, http5, messageOf } from '@/core/server'
import { store } from '@/core/store'

/** Whether a unit takes bookings at this moment; if not, the family is told. */
export async function isTakingBookings(syoufk: string) {
  try {
    const { result } = await http5<{ status: number; message?: string }>(
      endpointTable.hasOpenTime,
      { syoufk },
      { method: 'GET' },
      store.familyinfo.id,
    )
    if (result.status === 1) return true
    showToast(result.message || '该单位当前不可预约')
  } catch (failure) {
    showToast(messageOf(failure, '网络连接失败'))
  }
  return false
}
