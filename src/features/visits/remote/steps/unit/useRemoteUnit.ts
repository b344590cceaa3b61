/*
 * Lets people find a unit and carries the chosen one on to the next step. Tapping next looks up
 * the unit's server, then stores the unit and hands the server to open. The store is written only
 * once the server is known, so a failed look-up leaves it as it was.
 */
import { shallowRef } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { useGoOn } from '@/core/pages'
import { api, type OpenedUnit, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { ganzhou, searchPosition, type UnitSearch } from '@/features/family/units'
import { serverOf } from '../../unitServer'

const search: UnitSearch<OpenedUnit> = {
  async find({ mapId, text }) {
    // A typed text takes the place of mapId; the two are never sent together.
    const wish = {
      ...(text ? { filter: text } : { mapId }),
      ...searchPosition(ganzhou),
      syouTypes: ['JIANYU', 'JIEDUSUO'],
      menutypes: ['ycService'],
    }
    return (await api.common.get_service_opened_syou_list(wish)).result ?? []
  },
  startsAtPhone: true,
}

/** A unit that takes remote meetings, and the server on which it does; `open` takes both further. */
export function useRemoteUnit(open: (server: { url: string; name: string }) => unknown) {
  const chosen = shallowRef<OpenedUnit>()
  const goOn = useGoOn()

  const { run: next } = useAction(async () => {
    // Read once, so that the unit stored later is the one whose server was looked up.
    const unit = chosen.value
    if (!unit) return showToast('请选择一个单位')
    try {
      const server = await whileLoading(() => serverOf(unit.syouid))
      await goOn(() => {
        store.querySyou = unit
        return open(server)
      })
    } catch (failure) {
      tellFailure(failure, '获取远程单位地址失败')
    }
  })

  return { search, chosen, next }
}
