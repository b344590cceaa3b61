/*
 * Lets the family choose a unit and checks it before the step for the head of a ward opens. The
 * linked units are fetched early, on load, but `next` can do without that: a failure there is just
 * logged, and `unlinked` asks again.
 */
import { shallowRef } from 'vue'
import { showToast } from '@/core/notices'
import { onLoad, openPage, useGoOn } from '@/core/pages'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import {
  closedToReception,
  type ListedUnit,
  linkedUnits,
  ownPosition,
  receptionUnits,
} from '@/features/family/units'
import { passes } from '@/ui'

/** The prison whose ward heads the family can talk to. */
export function useTalkUnit() {
  const search = receptionUnits(() => ownPosition() ?? {})
  const chosen = shallowRef<ListedUnit>()

  let linked: string[] = []
  async function findLinked() {
    linked = (await linkedUnits()).map(({ syouname }) => syouname)
  }
  onLoad(() => {
    findLinked().catch((failure) => console.warn('The linked units are not known yet', failure))
  })

  async function unlinked({ syouname }: ListedUnit) {
    // The answer is still to come, or the unit has been linked since.
    if (!linked.includes(syouname)) await findLinked()
    // Units are matched by `syouname`, not by `syoufk`, so both lists must spell a name alike.
    // Undefined means that nothing stands in the way.
    return linked.includes(syouname) ? undefined : '未关联此单位'
  }

  const goOn = useGoOn()
  const { run: next } = useAction(async () => {
    const unit = chosen.value
    if (!unit) return showToast('请选择一个单位')
    if (!(await passes(() => unlinked(unit), '获取绑定亲情电话单位失败'))) return
    if (!(await passes(() => closedToReception(unit)))) return
    await goOn(() => {
      // Must be set before the page opens, because `useWardenStep` takes its unit from the store
      // at setup.
      store.syoufkSelected = unit.syoufk
      return openPage('pages/reception/selWarden')
    })
  })

  return { search, chosen, next }
}
