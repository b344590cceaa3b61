import { computed, watch } from 'vue'
import { useRecord } from '@/core/use'
import { type BookableDay, chooseDate, chooseMonth, keepChoice } from './bookableDays'
import { useSlotChoice } from './useSlotChoice'

/**
 * The days and slots that are offered, and what is chosen of them. Another day proposes its first free slot, or with
 * `keepsSlot` none but the one chosen before, while that is free there.
 */
export function useVisitTime(
  findDays: () => Promise<BookableDay[]>,
  { keepsSlot = false, ...manner }: { keepsSlot?: boolean; full?: string; clearsSlot?: boolean } = {},
) {
  const offer = useRecord(findDays, { otherwise: '获取会见时间失败', waiting: {} })
  const days = computed(() => offer.record.value ?? [])
  const { choice, slots, left, tapSlot } = useSlotChoice(days, manner)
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
