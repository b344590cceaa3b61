/*
 * Keeps the offer of the default unit and works out which plan is chosen. The offer is loaded when
 * the page shows, on a pull down, and when the unit changes; `chosen` follows from it, the kind
 * and the tapped plan.
 */
import { computed, ref, watch } from 'vue'
import { onPullDownRefresh, onShow } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { useRecord } from '@/core/use'
import { defaultUnit, knownUnit, refreshDefaultUnit } from '../../service'
import { fetchOffer, type PlanKind, planKinds } from './offer'
import type { PlanWish } from './planPayments'

/** The plans of the default unit, and the one that is chosen. */
export function usePlans(part: number) {
  const offer = useRecord(async () => fetchOffer(await knownUnit()))
  onShow(() => offer.load())
  onPullDownRefresh(() => Promise.all([refreshDefaultUnit(), offer.load()]).catch(tellFailure))
  watch(
    () => defaultUnit.value?.data?.syoufk,
    (_, before) => {
      // The first unit to become known is no change. After a real one the offer is cleared first,
      // so that plans of the old unit cannot be bought for the new one.
      if (before === undefined) return
      offer.clear()
      return offer.load()
    },
  )

  const kind = ref<PlanKind>(planKinds[part]?.name ?? 'letter')
  const tappedId = ref('')
  function chooseKind(name: PlanKind) {
    kind.value = name
    // An id belongs to a list of one kind; without it the first plan of the new kind is chosen.
    tappedId.value = ''
  }

  const chosen = computed((): PlanWish | undefined => {
    const listed = offer.record.value?.plans[kind.value] ?? []
    // Before a tap, or once the tapped plan is no longer offered, the first one stands in; an
    // empty list leaves nothing chosen.
    const plan = listed.find(({ chargeId }) => chargeId === tappedId.value) ?? listed[0]
    const { syoufk } = defaultUnit.value?.data ?? {}
    if (!plan || !syoufk) return undefined
    const { chargeId, chargeName, chargeValue } = plan
    const chargeMode = planKinds.find(({ name }) => name === kind.value)!.messageMode
    return { syoufk, chargeMode, chargeId, chargeName, chargeValue }
  })

  return { offer, kind, chooseKind, tappedId, chosen }
}
