/*
 * Keeps the lawyers' meetings of one state at a time, starting with "未审批", and loads them whenever
 * the page is shown or a state is chosen. A new record closes the prisons that were opened.
 */
import { ref, watch } from 'vue'
import { onShow } from '@/core/pages'
import { failingWith } from '@/core/server'
import { useRecord } from '@/core/use'
import { dropChanged, type MeetingState } from '@/features/visits/remote'
import { findLawyerMeetings } from './lawyerMeetings'

export function useLawyerMeetings() {
  const state = ref<MeetingState>('未审批')
  const groups = useRecord(() => failingWith('服务器繁忙，请稍后查询', findLawyerMeetings(state.value)))
  dropChanged(groups)
  /** The prisons whose meetings are shown. */
  const opened = ref<string[]>([])
  watch(groups.record, () => {
    opened.value = []
  })
  onShow(() => groups.load())

  function choose(chosen: MeetingState) {
    // Choosing the same state again loads without clearing first.
    if (chosen !== state.value) groups.clear()
    state.value = chosen
    return groups.load()
  }

  return { state, groups, opened, choose }
}
