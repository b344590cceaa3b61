import { ref, shallowRef } from 'vue'
import { showToast } from '@/core/notices'
import { onShow } from '@/core/pages'
import { store } from '@/core/store'
import { useRecord } from '@/core/use'
import { dropChanged } from './dropChanged'
import {
  type MeetingState,
  meetingStates,
  meetingsAt,
  openMeeting,
  type RemoteMeeting,
} from './remoteMeetings'

/** The family's remote meetings at the unit that it looked at last, or booked at since. */
export function useMeetingList() {
  const unit = shallowRef(store.search_longmeeting_url)
  const state = ref<MeetingState>(meetingStates[0])
  // Whoever grows tired of one tab can tap the next.
  const list = useRecord(meetingsAt, { waiting: { mask: false } })
  dropChanged(list)

  function choose(wanted: MeetingState) {
    const { url } = unit.value
    if (!url) return showToast('请选择查询单位')
    if (wanted !== state.value) list.clear()
    state.value = wanted
    return list.load(url, wanted)
  }

  onShow(() => {
    const { url } = unit.value
    unit.value = store.search_longmeeting_url
    if (url !== unit.value.url) list.clear()
    return choose(meetingStates[0])
  })

  const open = ({ reservationfk }: RemoteMeeting) => openMeeting(reservationfk, unit.value.url)

  return { unit, state, list, choose, open }
}
