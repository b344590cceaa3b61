import { computed, ref, shallowRef } from 'vue'
import { whileLoading } from '@/core/notices'
import { onShow, openPage, useGoOn, vouched } from '@/core/pages'
import { type LinkedUnit, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { sentApplications } from '@/features/family/applications'
import { linkedUnits } from '@/features/family/units'
import { type CallPlaces, callPlaces } from './callPlaces'
import type { Calls } from './portals'

/** The family's units, and where their phone and their visits are found. */
export function useCalls(calls: Calls | undefined) {
  /** Undefined until the server has answered or failed to. */
  const units = shallowRef<readonly LinkedUnit[]>()
  const isLinked = ref<boolean>()
  /** The states of those that the family has sent. */
  const applications = shallowRef<readonly string[]>()
  const places = computed(
    (): CallPlaces =>
      calls && isLinked.value !== undefined ? callPlaces(calls, isLinked.value, applications.value) : {},
  )

  /** Only visits depend on the applications, and only without a unit. */
  async function find({ unitType }: Calls, name: keyof CallPlaces = 'visits') {
    const { phone = '' } = store.familyinfo
    try {
      units.value = await linkedUnits()
      isLinked.value = units.value.length > 0
    } finally {
      units.value ??= []
    }
    if (isLinked.value || name === 'phone') return
    // Prisons count an application at any kind of unit.
    const syoutype = unitType === 'JIANYU' ? undefined : unitType
    applications.value = (await sentApplications({ phone, syoutype })).map(({ result }) => result)
  }

  onShow(() => {
    if (!calls || !store.familyinfo.phone) return
    find(calls).catch((failure) => console.warn('The linked units did not arrive', failure))
  })

  const goOn = useGoOn()
  const { run: open } = useAction(async (name: keyof CallPlaces) => {
    if (!places.value[name] && calls) {
      try {
        await whileLoading(() => find(calls, name))
      } catch (failure) {
        tellFailure(failure, calls.failure)
      }
    }
    const place = places.value[name]
    if (!place) return
    const [route, query] = place
    await goOn(() => openPage(route, vouched(query)))
  })

  return { units, open }
}
