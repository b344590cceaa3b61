import { computed, ref, watch } from 'vue'
import { showToast } from '@/core/notices'
import { useRecord } from '@/core/use'
import {
  type BookableDay,
  type Choice,
  chooseDate,
  chooseMonth,
  keepChoice,
  placesLeft,
  type Slot,
} from './bookableDays'

/**
 * The days and slots that are offered, and what is chosen of them. Another day proposes its first free slot, or with
 * `keepsSlot` none but the one chosen before, while that is free there. With `clearsSlot` another tap takes a slot back.
 */
export function useVisitTime(
  findDays: () => Promise<BookableDay[]>,
  { full = '该时间段不可选择', keepsSlot = false, clearsSlot = true } = {},
) {
  const offer = useRecord(findDays, { otherwise: '获取会见时间失败', waiting: {} })
  const days = computed(() => offer.record.value ?? [])
  const choice = ref<Choice>({ date: '', slot: '' })
  const choose = (date = '') =>
    keepsSlot ? keepChoice(days.value, { ...choice.value, date }) : chooseDate(days.value, date)

  // After a refusal the places have changed, while the family still wants its day.
  watch(
    offer.record,
    (now = [], before) => {
      choice.value = before?.length ? keepChoice(now, choice.value) : choose(now[0]?.date)
    },
    { flush: 'sync' },
  )

  /** Without a day there is nothing to choose from. */
  const slots = computed(() => days.value.find(({ date }) => date === choice.value.date)?.slots ?? [])
  const left = computed(() => placesLeft(days.value, choice.value))

  function tapSlot({ label, places }: Slot) {
    if (places <= 0) return showToast(full)
    const isCleared = clearsSlot && label === choice.value.slot
    choice.value = { ...choice.value, slot: isCleared ? '' : label }
  }

  const turnTo = (date: string) => {
    choice.value = choose(date)
  }
  /** The first day that a month offers; undefined where there is none. */
  const turnToMonth = (month: string) => {
    choice.value = chooseMonth(days.value, month)
    return choice.value.date
  }

  return { offer, days, choice, slots, left, tapSlot, turnTo, turnToMonth }
}

export type VisitTime = ReturnType<typeof useVisitTime>
