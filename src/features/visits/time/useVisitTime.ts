import { computed, ref } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { messageOf } from '@/core/server'
import type { VisitFlow } from '../flows/flow'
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
export function useVisitTime(flow: VisitFlow) {
  const table = ref<SlotTable>(emptyTable)
  const choice = ref<Choice>({ date: '', slot: '' })
  const state = ref<'loading' | 'failed' | 'ready'>('loading')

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

  async function load() {
    state.value = 'loading'
    try {
      table.value = await whileLoading(flow.findSlots)
      choice.value = firstChoice(table.value)
      state.value = 'ready'
    } catch (failure) {
      state.value = 'failed'
      showToast(messageOf(failure, '获取会见时间失败'))
    }
  }

  /** After a refusal the places have changed, while the family still wants its day. */
  async function refresh() {
    try {
      table.value = await flow.findSlots()
      choice.value = keepChoice(table.value, choice.value)
    } catch (failure) {
      console.warn('The places could not be fetched again', failure)
    }
  }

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

  return { table, choice, state, slots, left, load, refresh, tapSlot, turnTo, turnToMonth }
}
