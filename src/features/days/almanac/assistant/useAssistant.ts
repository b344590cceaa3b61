import { ref, watch } from 'vue'
import { onShow } from '@/core/pages'
import { serverToday } from '@/core/server'
import { latestOnly, useRecord } from '@/core/use'
import { newestLawTip } from '@/features/days/readings'
import { almanacOf, busyDaysOf, entriesOf } from './dayEntries'

/** Where it `returnsToToday`, it does so each time people come back to it. */
export function useAssistant(returnsToToday: boolean) {
  const today = ref(serverToday())
  /** The day that the calendar marks, and the one whose entries are shown. */
  const day = ref(today.value)
  const shownDay = ref(today.value)

  const entries = useRecord(entriesOf)
  const almanac = useRecord(almanacOf, { otherwise: '连接超时，请稍后重试' })
  const lawTip = useRecord(newestLawTip)

  const busyDays = ref<readonly string[]>([])
  const findBusyDays = latestOnly(busyDaysOf, (found) => {
    busyDays.value = found
  })
  const markMonth = () =>
    findBusyDays(day.value.slice(0, 7)).catch((failure) => console.warn('The days were not marked', failure))
  watch(() => day.value.slice(0, 7), markMonth)

  function choose(date: string) {
    today.value = serverToday()
    if (date !== shownDay.value) entries.clear()
    day.value = date
    shownDay.value = date
    return entries.load(date)
  }

  onShow(() =>
    Promise.all([
      choose(returnsToToday ? serverToday() : shownDay.value),
      markMonth(),
      almanac.load(serverToday()),
      lawTip.load(),
    ]),
  )

  return { today, day, entries, almanac, lawTip, busyDays, choose }
}
