import { computed, ref, shallowRef, watch } from 'vue'
import { onPullDownRefresh, onShow } from '@/core/pages'
import { api, type LinkedUnit, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { latestOnly } from '@/core/use'
import { countMessages, isRealNamed, missing } from '@/features/account'
import { sentApplications } from '@/features/family/applications'
import { linkedUnits } from '@/features/family/units'
import { statusCard } from './screen/statusCard'
import { keepCityName, keepPlace } from './start/place'

/** What home knows about the family and keeps for the pages behind it. */
export function useAccount() {
  /** Each is unknown until the server has answered. */
  const units = shallowRef<LinkedUnit[]>()
  const hasUnits = computed(() => units.value && units.value.length > 0)
  const hasApplied = ref<boolean>()

  const lookForUnits = latestOnly(linkedUnits, (linked) => {
    units.value = linked
  })
  const lookForApplications = latestOnly(sentApplications, (sent) => {
    hasApplied.value = sent.length > 0
  })

  async function keepProvinces() {
    const { result } = await api.common.get_all_province()
    store.allProvince = result
  }

  watch(
    () => store.familyinfo.id,
    (id) => {
      units.value = undefined
      hasApplied.value = undefined
      if (id) void keepCityName()
    },
    { immediate: true },
  )

  function refresh() {
    const { id, phone } = store.familyinfo
    if (phone) lookForUnits().catch((failure) => tellFailure(failure, '未获取到关联的单位信息'))
    if (id) lookForApplications().catch(missing('The applications'))
    keepProvinces().catch(missing('The provinces'))
    void countMessages()
  }
  onShow(refresh)
  onPullDownRefresh(() => {
    refresh()
    if (store.familyinfo.phone) void keepPlace()
  })

  const card = computed(() =>
    statusCard({
      isSignedIn: Boolean(store.familyinfo.phone),
      areCredentialsOld: store.areCredentialsOld,
      isRealNamed: isRealNamed(),
      hasUnits: hasUnits.value,
      hasApplied: hasApplied.value,
      meeting: store.ywlogin,
    }),
  )
  return { card, units }
}
