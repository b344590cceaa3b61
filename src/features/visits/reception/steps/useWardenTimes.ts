import { computed, ref, watch } from 'vue'
import { endpointTable, serverMonth } from '@/core/server'
import { useRecord } from '@/core/use'
import {
  type BookableDay,
  chooseDate,
  dayAt,
  keepChoice,
  readTable,
  useSlotChoice,
} from '@/features/visits/booking'
import { daysOf } from '@/ui'
import { askReception } from '../talks'

const freeIn = (day?: BookableDay) => day?.slots.filter(({ places }) => places > 0).length

/** The first day with a place, or else the first. */
const firstChoice = (days: readonly BookableDay[]) => chooseDate(days, (days.find(freeIn) ?? days[0])?.date)

/** When the head of a ward has time, month by month, and what is chosen of that. */
export function useWardenTimes(syoufk: string, jqzid: string) {
  /** The days on the calendar's page, which shows some of the months around. */
  async function findDays(month: string) {
    const wish = { syoufk, jqzid }
    const found = await askReception<{ result?: unknown[][] }>(endpointTable.get_warden_time, wish)
    const days = readTable(found?.result)
    return daysOf(month).flatMap((shown) => days.filter(({ date }) => date === shown.date))
  }
  const offer = useRecord(findDays, { otherwise: '获取会见时间失败' })
  const days = computed(() => offer.record.value ?? [])

  const month = ref(serverMonth())
  const load = () => offer.load(month.value)
  watch(month, () => {
    offer.clear()
    return load()
  })

  const chosen = useSlotChoice(days, { full: '该时间段无预约号', clearsSlot: false })
  const { choice } = chosen
  // A renewal must not turn it into another day: people may be confirming it.
  watch(days, (now, before) => {
    choice.value = now.length && before.length ? keepChoice(now, choice.value) : firstChoice(now)
  })
  /** A slot stays chosen on another day while it is free there. */
  function turnTo(date: string) {
    const kept = keepChoice(days.value, { ...choice.value, date })
    choice.value = kept.slot ? kept : chooseDate(days.value, date)
  }

  /** How many slots are free on a day; undefined where it is not offered. */
  const placesOn = (date: string) => freeIn(dayAt(days.value, date))

  return { ...chosen, month, offer, load, placesOn, turnTo }
}
