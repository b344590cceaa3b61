/*
 * Loads the relatives for a meeting and keeps the choice among them. Each new list resets the
 * choice to its first relative who can come; tick and tickMany then change it, and next passes it
 * to the time step. Members are compared as objects, so they have to come from the list now
 * loaded.
 */
import { computed, shallowRef, watch } from 'vue'
import { showToast } from '@/core/notices'
import { onLoad, onPullDownRefresh } from '@/core/pages'
import { useRecord } from '@/core/use'
import { type MeetingFlow, mostFamily, type Relative } from './meetingFlow'
import { useMeeting } from './useMeeting'

export function useMeetingFamily(flow: MeetingFlow) {
  const { trusted, openStep } = useMeeting(flow)
  const members = useRecord(async () => flow.findFamily(await trusted()), { waiting: {} })
  onLoad(() => members.load())
  if (flow.renewsFamily) onPullDownRefresh(members.retry)

  const canCome = ({ cardno }: Relative) => !flow.isStaged || Boolean(cardno)
  /** In the order of the list. */
  const chosen = shallowRef<readonly Relative[]>([])
  const isFull = computed(() => chosen.value.length >= mostFamily)
  watch(members.record, (rows = []) => {
    chosen.value = rows.filter(canCome).slice(0, 1)
  })

  function choose(isWanted: (member: Relative) => boolean) {
    // Filtering the loaded list keeps its order, whatever the order of the ticks.
    chosen.value = members.record.value?.filter(isWanted) ?? []
  }

  function tick(member: Relative) {
    const isChosen = (one: Relative) => chosen.value.includes(one)
    if (!canCome(member)) return showToast('该亲属身份证信息不完整，无法预约')
    if (isFull.value && !isChosen(member)) return showToast(`最多可选${mostFamily}个`)
    // Turns over the ticked member alone; the others keep their state.
    choose((one) => isChosen(one) !== (one === member))
  }

  /** As many as may come, from the first on; then nobody. */
  function tickMany() {
    const others = members.record.value?.filter((one) => canCome(one) && !chosen.value.includes(one)) ?? []
    // Those already chosen come first, so the cut never drops them: with a limit of 3 and only B
    // chosen of A to D, this gives B, A, C.
    const wanted = isFull.value ? [] : [...chosen.value, ...others].slice(0, mostFamily)
    choose((one) => wanted.includes(one))
  }

  return {
    members,
    chosen,
    isFull,
    tick,
    tickMany,
    next: () => openStep('select-time', { family: chosen.value }),
  }
}
