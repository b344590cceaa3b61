/*
 * Ties what is chosen on the page to the one sending that `bookingSending` keeps for the flow's
 * kind of record. `confirm` opens the sheet and prepares the wish, and `submit` sends it. A
 * booking that is made ends in `onMade`, which replaces the page; any other end that reaches
 * `onNotMade` stays here and follows the flow's `afterRefusal`.
 */
import { type Ref, ref } from 'vue'
import { replacePage, vouched } from '@/core/pages'
import { store } from '@/core/store'
import type { LoadedRecord } from '@/core/use'
import { type BookableDay, type Choice, startOf, withSlot } from '@/features/visits/booking'
import { useSending } from '@/ui'
import type { Party, VisitFlow } from '../flows/flow'
import type { BookingWish } from '../records/recordKind'
import { bookingNews } from './bookingNews'
import { bookingSending } from './sentBooking'

/** Sends a booking once, and leads on to what became of it. */
export function useBookingSubmission(
  flow: VisitFlow,
  { syoufk, inmate, family, followman }: Party,
  choice: Readonly<Ref<Choice>>,
  offer: LoadedRecord<BookableDay[]>,
) {
  const isConfirming = ref(false)

  // Built afresh on each call, so that `appointdate` follows the slot chosen at that moment.
  const wish = (): BookingWish => ({
    syoufk,
    percode: inmate.code ?? '',
    note: '',
    perinfoname: inmate.name ?? '',
    appointdate: startOf(choice.value),
    creuser: store.familyinfo.id ?? '',
    family,
    followman,
  })

  const sending = useSending(bookingSending(flow.records), {
    ...bookingNews(flow.records),
    otherwise: flow.confirmation.refused,
    onMade(booking) {
      store.selectfamilyInfo = []
      store.selectfollowman = []
      // In place of this page, so that nobody comes back to a booking that is made.
      const { id, status = 'W' } = booking
      // Only a booking with an id and a state other than 'W' has its details opened; without a
      // state it counts as waiting.
      const [route, query] = id && status !== 'W' ? flow.records.detailOf(id) : flow.resultOf(booking)
      return replacePage(route, vouched(query))
    },
    onNotMade() {
      const { closesSheet, reloadsSlots } = flow.afterRefusal
      if (closesSheet) isConfirming.value = false
      // Days that never arrived are asked for again even if the flow does not want it.
      if (reloadsSlots || !offer.record.value) void offer.retry()
      // Must come after the sheet may have been closed: only an open one needs a new wish
      // prepared.
      if (isConfirming.value) sending.prepare(wish())
    },
  })

  const confirm = withSlot(choice, () => {
    isConfirming.value = true
    sending.prepare(wish())
  })

  return { ...sending, isConfirming, confirm, submit: withSlot(choice, () => sending.submit(wish())) }
}
