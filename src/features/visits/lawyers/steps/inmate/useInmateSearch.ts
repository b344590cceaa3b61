/*
 * Looks up inmates by name and number in the booking's prison, and keeps one for the booking.
 * `search` fills `found` and ticks its first row, `chosen` follows from both, and `next` stores it
 * and opens the step for the place.
 */
import { computed, ref, shallowRef } from 'vue'
import { whileLoading } from '@/core/notices'
import { openPage } from '@/core/pages'
import { endpointTable, type Rows, tellFailure } from '@/core/server'
import { useAction } from '@/core/use'
import { askPrison } from '../../askPrison'
import { keepLawyerBooking, useLawyerBooking } from '../lawyerBooking'

interface FoundInmate {
  id: string
  name: string
  code: string
  idcard: string
  /** Their own unit. */
  syoufk: string
  syouname: string
  avatar?: string
}

/** The inmate whom the lawyer names. */
export function useInmateSearch() {
  const booking = useLawyerBooking()
  const { prison } = booking
  const name = ref('')
  const idcard = ref('')
  // Undefined until a search succeeds; an empty array means that one did and found nobody.
  const found = shallowRef<FoundInmate[]>()
  const ticked = ref(new Set<string>())
  // With several ticks the order of `found` decides: of rows a, b and c with b and c ticked, b is
  // chosen.
  const chosen = computed(() => found.value?.find(({ id }) => ticked.value.has(id)))

  const { run: search } = useAction(async () => {
    const wish = { idcard: idcard.value, name: name.value, syoucode: prison.code }
    try {
      const reply = await whileLoading(() =>
        askPrison<Rows<FoundInmate>>(prison.syoufk, endpointTable.get_perinfo_by_code, wish),
      )
      const rows = reply?.rows ?? []
      found.value = rows
      // A new set drops the ticks of the search before, and stays empty when there are no rows.
      ticked.value = new Set(rows.slice(0, 1).map(({ id }) => id))
    } catch (failure) {
      // That nobody was found is said of the search before.
      if (!found.value?.length) found.value = undefined
      tellFailure(failure)
    }
  })

  function tick(id: string) {
    if (!ticked.value.delete(id)) ticked.value.add(id)
  }

  function next() {
    if (!chosen.value) return
    keepLawyerBooking({ ...booking, inmate: chosen.value })
    return openPage('pages/meetingPackage/long_meeting_ls/select-unit')
  }

  return { prison, name, idcard, found, ticked, chosen, search, tick, next }
}
