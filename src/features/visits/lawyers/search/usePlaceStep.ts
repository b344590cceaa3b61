/*
 * Lets the lawyer pick a meeting place within a district. The district comes from the page, or
 * else from the phone's address, and its code is sent to the prison's server, which answers with
 * the places. `next` adds the chosen place to the booking and opens the next step.
 */
import { computed, shallowRef } from 'vue'
import { onLoad, openPage } from '@/core/pages'
import { endpointTable, type Rows } from '@/core/server'
import { store } from '@/core/store'
import { useRecord } from '@/core/use'
import { loadDivisions, type Region } from '@/ui'
import { askPrison } from '../askPrison'
import { keepBooking, readBooking } from '../booking'
import { locatedArea, locatedNames } from './locatedArea'

interface MeetingPlace {
  id: string
  syoufk: string
  name: string
  address?: string
}

/** Where the lawyer sits during the meeting. */
export function usePlaceStep() {
  const booking = readBooking()
  const area = shallowRef(locatedNames(store.detailAddress2))
  const chosen = shallowRef<MeetingPlace>()

  const places = useRecord(async (regions?: Region[]) => {
    const chosenArea = regions ?? locatedArea(await loadDivisions(), store.detailAddress2)
    // Without a clear district nothing is asked, and the result is undefined rather than the empty
    // list of a district without places.
    if (!chosenArea) return undefined
    area.value = chosenArea.map(({ name }) => name)
    const wish = { meetingplace: 'no', municipalityfk: chosenArea[2]?.code }
    const { syoufk } = booking.prison
    const found = await askPrison<Rows<MeetingPlace>>(syoufk, endpointTable.get_meeting_place, wish)
    return found?.rows ?? []
  })
  onLoad(() => places.load())
  // A choice survives a change of district; this tells whether it is among the places now listed.
  const isListed = computed(() => places.record.value?.some(({ id }) => id === chosen.value?.id))

  function next() {
    if (!chosen.value) return
    keepBooking({ ...booking, place: chosen.value })
    return openPage('pages/meetingPackage/long_meeting_ls/select-lawyer')
  }

  return { area, places, chosen, isListed, chooseArea: places.load, next }
}
