import { computed, ref, watch } from 'vue'
import { writeServerTime } from '@/core/format'
import { showToast } from '@/core/notices'
import { onShow } from '@/core/pages'
import { askServer, endpointTable, serverNow } from '@/core/server'
import { useRecord, useTimer } from '@/core/use'
import {
  type CheckRollRule,
  isTaken,
  type Offer,
  offerAt,
  type TodaysRecord,
  tapOutcome,
} from './rollCallWindow'

interface Window {
  mendCheckrollRule: CheckRollRule[] | null
  mendCheckrollAutoRecord: TodaysRecord | null
}

const isTooEarly = '未到点名时间'

/** Whether a roll call can begin now. All counts by the server's clock: a wrong one would have people miss the window. */
export function useRollCallWindow(onTaken: () => void) {
  const now = ref(serverNow())
  const offer = ref<Offer>('start')
  const office = useRecord(
    async () => (await askServer<Window | null>(endpointTable.get_user_bind_rule)).result,
  )
  const rule = computed(() => office.record.value?.mendCheckrollRule?.[0])
  const record = computed(() => office.record.value?.mendCheckrollAutoRecord)

  const timer = useTimer()
  function tick() {
    now.value = serverNow()
    if (rule.value) offer.value = offerAt(now.value, rule.value, offer.value)
  }

  watch(office.record, () => {
    tick()
    timer.every(1000, tick)
    if (isTaken(record.value)) onTaken()
    else if (!rule.value) showToast(isTooEarly)
  })
  onShow(() => office.load())

  function tap() {
    tick()
    if (rule.value) return tapOutcome(now.value, offer.value, rule.value, record.value)
    showToast(isTooEarly)
    return undefined
  }

  const clock = computed(() => writeServerTime(now.value).slice(11))

  return { office, rule, offer, clock, tap }
}
