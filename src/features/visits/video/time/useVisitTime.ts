import { computed, ref, watch } from 'vue'
import { showToast } from '@/core/notices'
import { useRecord } from '@/core/use'
import {
  type Choice,
  chooseDate,
  chooseMonth,
  emptyTable,
  firstChoice,
  keepChoice,
  placesLeft,
  type SlotTable,
} from './slotTable'

/** The days and slots that are offered, and what is chosen of them. */
export function useVisitTime(findSlots: () => Promise<SlotTable>) {
  const offer = useRecord(findSlots, { otherwise: '获取会见时间失败', waiting: {} })
  const table = computed(() => offer.record.value ?? emptyTable)
  const choice = ref<Choice>({ date: '', slot: '' })
  // After a refusal the places have changed, while the family still wants its day.
  watch(
    table,
    (now, before) => {
      choice.value = before === emptyTable ? firstChoice(now) : keepChoice(now, choice.value)
    },
    { flush: 'sync' },
  )

  /** Without a day there is nothing to choose from. */
  const slots = computed(() => {
    const { date } = choice.value
    if (!date) return []
    return table.value.slots.map(({ label }) => ({
      label,
      places: placesLeft(table.value, { date, slot: label }),
    }))
  })
  const left = computed(() => placesLeft(table.value, choice.value))

  function tapSlot({ label, places }: { label: string; places: number }) {
    if (places <= 0) return showToast('该时间段不可选择')
    choice.value = { ...choice.value, slot: label === choice.value.slot ? '' : label }
  }

  const turnTo = (date: string) => {
    choice.value = chooseDate(table.value, date)
  }
  /** The first day that a month offers; undefined where there is none. */
  const turnToMonth = (month: string) => {
    choice.value = chooseMonth(table.value, month)
    return choice.value.date
  }

  return { offer, table, choice, slots, left, tapSlot, turnTo, turnToMonth }
}

export type VisitTime = ReturnType<typeof useVisitTime>
