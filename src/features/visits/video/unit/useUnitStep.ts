/*
 * Keeps the chosen unit and leads on to the inmate page. `next` writes the unit's id to the store
 * before it asks `admits`, so the id stays there even when the flow turns the unit down.
 */
import { shallowRef } from 'vue'
import { showToast } from '@/core/notices'
import { onLoad, openPage, useGoOn } from '@/core/pages'
import type { OpenedUnit } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import type { UnitSearch } from '@/features/family/units'
import type { VisitFlow } from '../flows/flow'

/** The unit at which a visit is to be booked. */
export function useUnitStep(flow: VisitFlow) {
  const chosen = shallowRef<OpenedUnit>()
  let type = ''
  onLoad((query) => {
    type = query.type ?? ''
  })

  // `type` is read at each search, so a search started before `onLoad` would go out with an empty
  // one.
  const search: UnitSearch<OpenedUnit> = { ...flow.unitList, find: (wish) => flow.findUnits(wish, type) }

  const goOn = useGoOn()
  const { run: next } = useAction(async () => {
    const unit = chosen.value
    if (!unit) return showToast('请选择一个单位')
    store.syoufk = unit.syouid
    if (!flow.admits || (await flow.admits(unit))) await goOn(() => openPage(flow.pages.inmate))
  })

  return { search, chosen, next }
}
