import { ref } from 'vue'
import { onShow } from '@/core/pages'
import { serverToday } from '@/core/server'
import { useRecord } from '@/core/use'
import { firstRollCalls, rollCallsOf } from './rollCalls'

/** The roll calls of a month, and those of one day. */
export function useHistory() {
  const day = ref(serverToday())
  const month = ref(day.value.slice(0, 7))
  const ofDay = useRecord(rollCallsOf, { otherwise: '网络连接失败！' })
  const ofMonth = useRecord(firstRollCalls, { otherwise: '获取统计数据失败！' })

  function showDay(date: string) {
    day.value = date
    ofDay.clear()
    return ofDay.load(date)
  }

  function showMonth(shown: string) {
    month.value = shown
    ofMonth.clear()
    return Promise.all([ofMonth.load(shown), showDay(`${shown}-01`)])
  }

  // The office may have looked at a roll call meanwhile, or taken one by phone.
  onShow(() => Promise.all([ofMonth.load(month.value), ofDay.load(day.value)]))

  return { day, month, ofDay, ofMonth, showDay, showMonth }
}
