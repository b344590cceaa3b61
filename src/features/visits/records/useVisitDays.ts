/*
 * Fetches the days listed for one company and keeps the month shown and the day chosen. The
 * company comes from the page's query and is remembered, so `load` can be called again without
 * arguments after a failure.
 */
import { ref } from 'vue'
import { dateFormat } from '@/core/format'
import { hideLoading, showLoading, showToast } from '@/core/notices'
import { onLoad } from '@/core/pages'
import { endpointTable, http1, messageOf } from '@/core/server'
import { store } from '@/core/store'
import { type GridDay, monthText } from '@/ui'

export function useVisitDays() {
  const month = ref(monthText(new Date()))
  const chosen = ref('')
  const days = ref<string[]>([])
  const failed = ref(false)
  let company = ''

  async function load() {
    showLoading()
    try {
      const { result } = await http1<{ DATE: string | number }[]>(
        endpointTable.meetingQueryList,
        { company_name: company },
        { method: 'POST' },
        store.familyinfo.phone,
        store.pwd,
      )
      days.value = result.map(({ DATE }) => dateFormat('YYYY-mm-dd', DATE))
      failed.value = false
    } catch (failure) {
      // `days` is left alone here, so days from an earlier load stay beside the failure.
      failed.value = true
      showToast(messageOf(failure, '查询失败'))
    } finally {
      hideLoading()
    }
  }

  /** A grey day leads to its month. */
  function choose({ date, isOutside }: GridDay) {
    // A tap on "2025-04-01" in the page of March turns to "2025-04" and leaves `chosen` as it was.
    if (isOutside) month.value = date.slice(0, 7)
    else chosen.value = date
  }

  onLoad(({ companyName = '' }) => {
    company = companyName
    void load()
  })

  return { month, chosen, days, failed, load, choose }
}
