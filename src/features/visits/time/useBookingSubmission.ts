import { type Ref, ref, watch } from 'vue'
import { replacePage } from '@/core/pages'
import { store } from '@/core/store'
import { useSending } from '@/ui'
import { type FlowName, flows } from '../flows'
import type { Party } from '../flows/flow'
import { bookingNews } from './bookingNews'
import { bookingSending, type FlowWish } from './sentBooking'
import { type Choice, startOf } from './slotTable'

/** Sends a booking once, and leads on to what became of it. */
export function useBookingSubmission(
  kind: FlowName,
  { syoufk, inmate, family, followman }: Party,
  choice: Readonly<Ref<Choice>>,
  refresh: () => Promise<void>,
) {
  const flow = flows[kind]
  const isConfirming = ref(false)

  const wish = (): FlowWish => ({
    kind,
    syoufk,
    percode: inmate.code ?? '',
    note: '',
    perinfoname: inmate.name ?? '',
    appointdate: startOf(choice.value),
    creuser: store.familyinfo.id ?? '',
    family,
    followman,
  })

  const { submit, findOut, busy, isUnclear, isSearching } = useSending(bookingSending, {
    ...bookingNews,
    otherwise: flow.confirmation.refused,
    // In place of this page, so that nobody comes back to a booking that is made.
    onMade: (booking) => replacePage(...flow.resultOf(booking)),
    onNotMade() {
      isConfirming.value = false
      return refresh()
    },
  })
  watch([isSearching, isUnclear], () => {
    isConfirming.value = false
  })

  return { isConfirming, isUnclear, busy, findOut, submit: () => submit(wish()) }
}
