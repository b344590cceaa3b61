import { computed, ref, watch } from 'vue'
import { showToast } from '@/core/notices'
import { endpointTable, serverMonth } from '@/core/server'
import { useRecord } from '@/core/use'
import {
  type BookableDay,
  type Choice,
  chooseDate,
  keepChoice,
  placesLeft,
  readTable,
  type Slot,
} from '@/features/visits/video'
import { daysOf } from '@/ui'
import { askReception } from '../reservations'

const freeIn = (day?: BookableDay) => day?.slots.filter(({ places }) => places > 0).length

/** The first day with a place, or else the first. */
const firstChoice = (days: readonly BookableDay[]) => chooseDate(days, (days.find(freeIn) ?? days[0])?.date)

/** When the head of a ward has time, month by month, and what is chosen of that. */
export function useWardenTimes(syoufk: string, jqzid: string) {
  /** The days on the calendar's page, which shows some of the months around. */
  async function findDays(month: string) {
    const wish = { syoufk, jqzid }
    const found = await askReception<{ result?: unknown[][] }>(endpointTable.get_warden_time, wish)
    const days = readTable(found?.result ?? [])
    return daysOf(month).flatMap((shown) => days.filter(({ date }) => date === shown.date))
  }
  const offer = useRecord(findDays, { otherwise: '获取会见时间失败' })
  const days = computed(() => offer.record.value ?? [])
  const choice = ref<Choice>({ date: '', slot: '' })
  watch(days, (now) => {
    choice.value = firstChoice(now)
  })

  const month = ref(serverMonth())
  const load = () => offer.load(month.value)
  watch(month, () => {
    offer.clear()
    return load()
  })

  const dayAt = (wanted: string) => days.value.find(({ date }) => date === wanted)
  /** Slots that are free on a day; undefined where it is not offered. */
  const placesOn = (date: string) => freeIn(dayAt(date))
  const slots = computed(() => dayAt(choice.value.date)?.slots ?? [])
  const left = computed(() => placesLeft(days.value, choice.value))

  function turnTo(date: string) {
    const kept = keepChoice(days.value, { ...choice.value, date })
    choice.value = kept.slot ? kept : chooseDate(days.value, date)
  }

  function tapSlot({ label, places }: Slot) {
    if (places <= 0) return showToast('该时间段无预约号')
    choice.value = { ...choice.value, slot: label }
  }

  return { month, offer, load, placesOn, choice, slots, left, turnTo, tapSlot }
}
