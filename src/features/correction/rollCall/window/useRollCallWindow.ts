/*
 * Loads the rule and today's record whenever the page shows or a new day begins, and derives the
 * offer and the clock from `now`. The answer sets off a tick each second, which moves `now` on.
 * `onTaken` is called when the loaded record already counts as taken.
 */
import { computed, ref, watch } from 'vue'
import { writeServerTime } from '@/core/format'
import { showToast } from '@/core/notices'
import { onShow } from '@/core/pages'
import { serverNow } from '@/core/server'
import { onNewDay, useRecord, useTimer } from '@/core/use'
import { isTaken, offerAt, tapOutcome } from './rollCallWindow'
import { askToday } from './today'

const notYet = '未到点名时间'

/** Whether a roll call can begin now. All counts by the server's clock: a wrong one would have people miss the window. */
export function useRollCallWindow(onTaken: () => void) {
  const now = ref(serverNow())
  const today = useRecord(askToday, { waiting: { mask: false } })
  const rule = computed(() => today.record.value?.rule)
  const record = computed(() => today.record.value?.record)
  const offer = computed(() => (rule.value ? offerAt(now.value, rule.value) : 'start'))

  const timer = useTimer()
  function tick() {
    now.value = serverNow()
  }

  watch(today.record, () => {
    tick()
    timer.every(1000, tick)
    if (!rule.value) showToast(notYet)
    else if (isTaken(record.value)) onTaken()
  })
  onShow(() => today.load())
  onNewDay(() => today.load())

  function tap() {
    // `now` may be a second old. The fresh time also renews `offer` before the tap is judged, so
    // both go by the same moment.
    tick()
    if (rule.value) return tapOutcome(now.value, offer.value, rule.value, record.value)
    showToast(notYet)
    return undefined
  }

  const clock = computed(() => writeServerTime(now.value).slice(11))

  return { today, rule, offer, clock, tap }
}
