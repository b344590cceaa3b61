/*
 * Holds the state of the screen on which a family picks a meeting place. Province, type and
 * searched name decide what `findPlaces` is asked; each choice changes them first and then loads
 * the list anew from the top. `next` stores the picked place and goes on to the choice of an
 * inmate.
 */
import { ref, shallowRef, watch } from 'vue'
import { whileLoading } from '@/core/notices'
import { onLoad, onPullDownRefresh, onReachBottom, openPage, useSnapshot, useToTop } from '@/core/pages'
import type { Province } from '@/core/server'
import { store } from '@/core/store'
import { latestOnly, usePagedList } from '@/core/use'
import { type ListedUnit, provinceList, startProvince } from '@/features/family/units'
import { findPlaces, type PlaceType, placeTypes } from './meetingPlaces'

/** The place to which the family comes, by province or by name. */
export function useMeetingPlace() {
  const { server } = useSnapshot(() => ({ server: store.long_meeting_url }))
  const provinces = provinceList(store.allProvince ?? {})
  const province = shallowRef(startProvince(provinces, undefined, store.thisLocation.address?.province))
  const type = shallowRef<PlaceType>(placeTypes[0])
  const text = ref('')
  /** The name that was searched last; without one the province counts. */
  let searched = ''

  // A name replaces the province instead of narrowing it, so a search finds places in other
  // provinces too.
  const list = usePagedList((page) => {
    const where = searched ? { filter: searched } : { mapid: province.value?.mapid }
    return findPlaces(server, { type: type.value.code, ...where }, page)
  }, true)
  const refresh = latestOnly(list.refresh, () => {})
  onLoad(() => refresh())
  onPullDownRefresh(refresh)
  onReachBottom(list.more)

  const chosen = shallowRef<ListedUnit>()
  // A pick stays only while that very row object is listed. Otherwise the first row takes its
  // place, or nothing if the list is empty.
  watch(list.rows, (rows) => {
    if (!chosen.value || !rows.includes(chosen.value)) chosen.value = rows[0]
  })

  const toTop = useToTop()
  async function askAnew() {
    toTop()
    // Only those who give it up end it early, and they want to hear no more of it.
    await whileLoading(refresh).catch(() => {})
  }

  function search() {
    searched = text.value.trim()
    return askAnew()
  }
  // Emptying the field by hand brings back the list of the province. `chooseProvince` resets
  // `searched` in the same go, so this watcher, which runs later, finds nothing to do and the list
  // isn't asked for twice.
  watch(text, (now) => {
    if (!now && searched) void search()
  })

  function chooseProvince(one: Province) {
    province.value = one
    text.value = ''
    searched = ''
    return askAnew()
  }

  function chooseType(one: PlaceType) {
    type.value = one
    return askAnew()
  }

  function next() {
    // The address this list came from is written again, so that server and place belong together
    // in the store.
    store.long_meeting_url = server
    store.meetingUnit = { ...chosen.value }
    return openPage('pages/meetingPackage/longMeeting/select-criminal')
  }

  return { provinces, province, type, text, list, chosen, search, chooseProvince, chooseType, next }
}
