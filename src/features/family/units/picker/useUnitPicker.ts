import { computed, type Ref, ref, watch } from 'vue'
import { onLoad } from '@/core/pages'
import { api } from '@/core/server'
import { store } from '@/core/store'
import { useRecord } from '@/core/use'
import { provinceList, startProvince } from './provinces'
import { type ListedUnit, ownPosition, type UnitSearch } from './search'

/** The provinces, and the units that fit a province or a search. */
export function useUnitPicker<Unit extends ListedUnit>(
  search: UnitSearch<Unit>,
  chosen: Ref<Unit | undefined>,
) {
  const provinces = computed(() => provinceList(store.allProvince ?? {}))
  /** `mapid` of the marked province: empty while a text is searched, unknown until people or the start have chosen. */
  const province = ref<string>()
  const text = ref('')
  /** Whether the listed distances are the family's own. */
  const isMeasured = ref(false)

  async function firstProvince() {
    // Home keeps the provinces; it may have got none.
    if (!provinces.value.length) store.allProvince = (await api.common.get_all_province()).result
    const last = search.startsAtPhone ? undefined : store.activeProvince.name
    return startProvince(provinces.value, last, store.thisLocation.address?.province)?.mapid ?? ''
  }

  const units = useRecord(
    async () => {
      if (province.value === undefined) {
        const first = await firstProvince()
        province.value ??= first
      }
      isMeasured.value = Boolean(ownPosition())
      return search.find({ mapId: province.value, text: text.value.trim() })
    },
    { otherwise: search.failure ?? '查询已开通服务单位失败' },
  )
  onLoad(() => units.load())

  watch(units.record, (listed) => {
    if (!search.holdsChoice) chosen.value = listed?.find(({ syoufk }) => syoufk === chosen.value?.syoufk)
  })

  function type(words: string) {
    text.value = words
    province.value = ''
    return units.load()
  }

  function chooseProvince(mapId: string) {
    province.value = mapId
    if (!search.keepsText) text.value = ''
    if (search.emptiesList) units.clear()
    if (search.holdsChoice) chosen.value = undefined
    return units.load()
  }

  return { provinces, province, text, units, isMeasured, type, chooseProvince }
}
