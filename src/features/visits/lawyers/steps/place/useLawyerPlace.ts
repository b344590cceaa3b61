/*
 * Lists the meeting places of a district and keeps the one the lawyer picks. On opening, the
 * district is worked out from the phone's address; `chooseArea` loads again with the regions the
 * page hands over. `next` stores the choice and opens the step for the people.
 */
import { computed, shallowRef } from 'vue'
import { onLoad, openPage } from '@/core/pages'
import { endpointTable, type Rows } from '@/core/server'
import { store } from '@/core/store'
import { useRecord } from '@/core/use'
import { loadDivisions, type Region } from '@/ui'
import { askPrison } from '../../askPrison'
import { keepLawyerBooking, useLawyerBooking } from '../lawyerBooking'
import { locatedArea, locatedNames } from './locatedArea'

interface MeetingPlace {
  id: string
  syoufk: string
  name: string
  address?: string
}

/** Where the lawyer sits during the meeting. */
export function useLawyerPlace() {
  const booking = useLawyerBooking()
  const chosen = shallowRef<MeetingPlace>()

  const places = useRecord(
    async (regions?: Region[]) => {
      const area = regions ?? locatedArea(await loadDivisions(), store.detailAddress2)
      // Phones whose address settles no district end here, before the prison is asked.
      if (!area) return undefined
      const wish = { meetingplace: 'no', municipalityfk: area[2]?.code }
      const { syoufk } = booking.prison
      const found = await askPrison<Rows<MeetingPlace>>(syoufk, endpointTable.get_meeting_place, wish)
      // Names and rows come back together, so the district shown belongs to the places listed.
      return { area: area.map(({ name }) => name), rows: found?.rows ?? [] }
    },
    { waiting: { mask: false } },
  )
  onLoad(() => places.load())

  /** The names of the district whose places are listed. */
  const area = computed(() => places.record.value?.area ?? locatedNames(store.detailAddress2))
  // False when the choice belongs to a district listed earlier, since `chosen` is not reset by a
  // new list.
  const isListed = computed(() => places.record.value?.rows.some(({ id }) => id === chosen.value?.id))

  function next() {
    if (!chosen.value) return
    keepLawyerBooking({ ...booking, place: chosen.value })
    return openPage('pages/meetingPackage/long_meeting_ls/select-lawyer')
  }

  return { area, places, chosen, isListed, chooseArea: places.load, next }
}
