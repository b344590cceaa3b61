import { shallowRef } from 'vue'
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
  const places = shallowRef<CallPlaces>()

  async function find(wanted: Calls) {
    const { phone = '' } = store.familyinfo
    try {
      units.value = await linkedUnits()
    } finally {
      units.value ??= []
    }
    const isLinked = units.value.length > 0
    const applications = async () => {
      // Prisons count an application at any kind of unit.
      const syoutype = wanted.unitType === 'JIANYU' ? undefined : wanted.unitType
      return (await sentApplications({ phone, syoutype })).map(({ result }) => result)
    }
    places.value = callPlaces(wanted, isLinked, isLinked ? [] : await applications())
  }

  onShow(() => {
    if (!calls || !store.familyinfo.phone) return
    find(calls).catch((failure) => console.warn('The linked units did not arrive', failure))
  })

  const goOn = useGoOn()
  const { run: open } = useAction(async (name: 'phone' | 'visits') => {
    if (!places.value && calls) {
      try {
        await whileLoading(() => find(calls))
      } catch (failure) {
        tellFailure(failure, calls.failure)
      }
    }
    const place = places.value?.[name]
    if (!place) return
    const [route, query] = place
    await goOn(() => openPage(route, vouched(query)))
  })

  return { units, open }
}
