import { computed, type Ref, ref } from 'vue'
import { showToast } from '@/core/notices'
import { type BookableDay, type Choice, placesLeft, type Slot, slotsOn } from './bookableDays'

/** A day of those on offer, and one of its slots. With `clearsSlot` another tap takes a slot back. */
export function useSlotChoice(
  days: Readonly<Ref<readonly BookableDay[]>>,
  { full = '该时间段不可选择', clearsSlot = true } = {},
) {
  const choice = ref<Choice>({ date: '', slot: '' })
  const slots = computed(() => slotsOn(days.value, choice.value.date))
  const left = computed(() => placesLeft(days.value, choice.value))

  function tapSlot({ label, places }: Slot) {
    if (places <= 0) return showToast(full)
    const isCleared = clearsSlot && label === choice.value.slot
    choice.value = { ...choice.value, slot: isCleared ? '' : label }
  }

  return { choice, slots, left, tapSlot }
}
