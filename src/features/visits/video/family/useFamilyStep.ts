import { computed, ref } from 'vue'
import { showToast } from '@/core/notices'
import { openPage, useSnapshot } from '@/core/pages'
import { store, type Visitor } from '@/core/store'
import type { VisitFlow } from '../flows/flow'
import { isCaller } from './callerFirst'

export function useFamilyStep(flow: VisitFlow) {
  const { syoufk, selectPerinfo, members } = useSnapshot(() => {
    const { syoufk, selectPerinfo, meetingFamily } = store
    return { syoufk, selectPerinfo, members: [...meetingFamily] }
  })
  const first = members[0]
  /** Where the unit wants it, the signed-in person takes the call and stays chosen. */
  const caller =
    flow.locksCaller && store.video_meeting_limit === 'on' && first && isCaller(first, store.familyinfo)
      ? first
      : undefined
  const ticked = ref(new Set<Visitor>(caller && [caller]))
  const chosen = computed(() => members.filter((member) => ticked.value.has(member)))

  const isTooMany = () => {
    if (chosen.value.length <= flow.mostFamily) return false
    showToast(`最多可选${flow.mostFamily}人,请重新选择!`)
    return true
  }

  function tick(member: Visitor) {
    if (!ticked.value.delete(member)) ticked.value.add(member)
    isTooMany()
  }

  async function next() {
    if (!chosen.value.length) return showToast(flow.noFamily)
    if (isTooMany()) return
    store.syoufk = syoufk
    store.selectPerinfo = selectPerinfo
    store.selectfamilyInfo = chosen.value
    store.selectfollowman = []
    await openPage(flow.pages.time)
  }

  return { members, caller, chosen, tick, next }
}
