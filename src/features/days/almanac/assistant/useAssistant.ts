/*
 * Holds what the assistant shows for a day: its entries, the almanac's advice, a law tip and the
 * busy days of the month. `load` fetches all of them, and `choose` moves both `day` and `shownDay`
 * before it reads the entries. Watchers follow up by themselves: another month marks its busy
 * days, and another `today` renews the advice.
 */
import { computed, ref, shallowRef, watch } from 'vue'
import { onPullDownRefresh, onReachBottom, onShow } from '@/core/pages'
import { failingWith, serverToday, tellFailure } from '@/core/server'
import { latestOnly, onNewDay, useRecord } from '@/core/use'
import { renewFestivals } from '@/features/days/countdown'
import { type LawTip, newestLawTip } from '@/features/days/readings'
import { useNear } from '@/ui'
import { type Advice, adviceFor, busyDaysOf, entriesOf } from './dayEntries'

export function useAssistant(inHub: boolean) {
  const today = ref(serverToday())
  /** The day that the calendar marks, and the one whose entries are shown. */
  const day = ref(today.value)
  const shownDay = ref(today.value)

  const entries = useRecord((date: string) => failingWith('服务异常，请稍后重试', entriesOf(date)))
  /** They lie below each other, and may be many. */
  const { near, more } = useNear(() => {
    const { days = [], notes = [], articles = [], reminders = [] } = entries.record.value ?? {}
    return [...days, ...notes, ...articles, ...reminders]
  })
  onReachBottom(more)
  const isNear = computed(() => {
    // Entries are found by identity, so callers must pass the very objects of the record and not
    // copies.
    const found = new Set<object>(near.value)
    return (entry: object) => found.has(entry)
  })
  const advice = shallowRef<Advice>()
  const lawTip = shallowRef<LawTip>()
  const busyDays = shallowRef<readonly string[]>([])

  const ofToday = latestOnly(adviceFor, (found) => {
    advice.value = found
  })
  const findAdvice = () => ofToday(today.value).catch((failure) => tellFailure(failure))
  const ofMonth = latestOnly(busyDaysOf, (found) => {
    busyDays.value = found
  })
  const markMonth = () =>
    ofMonth(day.value.slice(0, 7)).catch((failure) => console.warn('The days were not marked', failure))
  const findLawTip = () =>
    newestLawTip().then(
      (found) => {
        lawTip.value = found
      },
      (failure) => console.warn('The law tip did not arrive', failure),
    )

  watch(() => day.value.slice(0, 7), markMonth)
  watch(today, () => {
    // The advice of the day before must not stand under the new date while its successor is on the
    // way.
    advice.value = undefined
    return findAdvice()
  })

  async function choose(date: string) {
    today.value = serverToday()
    // Reading the same day again does not clear its entries first.
    if (date !== shownDay.value) entries.clear()
    day.value = date
    shownDay.value = date
    await entries.load(date)
    // Not waited for, so that a load ends once the entries are there.
    void renew()
  }

  /** A festival may be listed on a date that is not its own. */
  async function renew() {
    const { date, days } = entries.record.value ?? { date: '', days: [] }
    const isRenewed = await renewFestivals(days.map((one) => ({ ...one, targetTime: date })))
    // Reads the entries directly and not through `choose`, which would start another renewal.
    // People may have moved on meanwhile, so it takes the day shown now.
    if (isRenewed) await Promise.all([entries.load(shownDay.value), markMonth()])
  }

  async function load(date: string) {
    // `choose` sets `today` before its first wait. If the date has turned, the old advice still
    // stands at this point, and the watcher fetches the new one.
    await Promise.all([choose(date), markMonth(), findLawTip(), advice.value || findAdvice()])
  }
  // The hub returns to today each time it shows; elsewhere the day that was chosen stays.
  onShow(() => load(inHub ? serverToday() : shownDay.value))
  onNewDay(() => load(shownDay.value))
  if (inHub) onPullDownRefresh(() => load(shownDay.value))

  /** What kept the entries away has kept the rest away, too. */
  const retry = () => load(shownDay.value)
  return { today, day, entries: { ...entries, retry }, isNear, advice, lawTip, busyDays, choose }
}
