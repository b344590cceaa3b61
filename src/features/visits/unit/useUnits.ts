/*
 * Loads the provinces when the page opens, then lists units for either a province or a search
 * text, never both. Both ways go through `show`, which sets the list, the choice and the state.
 * Each attempt leaves itself in `repeat`, so a retry runs the latest one again.
 */
import { ref } from 'vue'
import { showToast } from '@/core/notices'
import { onLoad, openPage, useGoOn } from '@/core/pages'
import { api, messageOf, type OpenedUnit, type Province } from '@/core/server'
import { store } from '@/core/store'
import { latestOnly, useAction } from '@/core/use'
import { settings } from '@/settings'
import type { UnitWish, VisitFlow } from '../flows/flow'
import { provinceList, startProvince } from './provinces'

function position() {
  const { latitude, longitude } = store.thisLocation
  // A coordinate of 0 counts as missing too, and then the usual position from the settings is
  // used.
  return latitude && longitude ? { latitude, longitude } : settings.usualPosition
}

/** The provinces, the units that fit a province or a search, and the one that is chosen. */
export function useUnits(flow: VisitFlow) {
  const provinces = ref<Province[]>([])
  /** `mapid` of the marked province; empty while a text is searched. */
  const province = ref('')
  const text = ref('')
  const units = ref<OpenedUnit[]>([])
  const chosen = ref<OpenedUnit>()
  const state = ref<'loading' | 'failed' | 'ready'>('loading')
  let type = ''
  const find = latestOnly(flow.findUnits)
  let repeat = () => {}

  async function show(wish: Pick<UnitWish, 'mapId' | 'filter'>) {
    repeat = () => void show(wish)
    state.value = 'loading'
    try {
      units.value = await find({ ...position(), type, ...wish })
      // The choice survives a new list only if its `syouid` is in it, and then points to the new
      // object; otherwise it becomes undefined.
      chosen.value = units.value.find(({ syouid }) => syouid === chosen.value?.syouid)
      state.value = 'ready'
    } catch (failure) {
      showToast(messageOf(failure, '查询已开通服务单位失败'))
      state.value = 'failed'
    }
  }

  function search(filter: string) {
    text.value = filter
    province.value = ''
    return show({ filter })
  }

  function chooseProvince(mapId: string) {
    text.value = ''
    province.value = mapId
    return show({ mapId })
  }

  /** Home keeps the provinces; it may have failed to fetch them. */
  async function start() {
    repeat = () => void start()
    state.value = 'loading'
    try {
      const regions = store.allProvince ?? (await api.common.get_all_province()).result
      provinces.value = provinceList(regions)
      const located = store.thisLocation.address?.province
      const first = startProvince(provinces.value, store.activeProvince.name, located)
      // A search typed while the provinces were loading is kept. `show` catches its own failures,
      // so the catch below is for the provinces.
      if (!text.value) await chooseProvince(first?.mapid ?? '')
    } catch (failure) {
      showToast(messageOf(failure, '网络连接失败，请检查网络状态'))
      state.value = 'failed'
    }
  }

  const goOn = useGoOn()
  const { run: next } = useAction(async () => {
    const unit = chosen.value
    if (!unit) return showToast('请选择一个单位')
    // Stored before `admits` is asked, so it stays set even if the unit is turned down.
    store.syoufk = unit.syouid
    if (await flow.admits(unit)) await goOn(() => openPage(flow.pages.inmate))
  })

  onLoad((query) => {
    // Must be set before `start`, because `show` sends it with each query.
    type = query.type ?? ''
    void start()
  })

  return {
    provinces,
    province,
    text,
    units,
    chosen,
    state,
    search,
    chooseProvince,
    next,
    retry: () => repeat(),
  }
}
