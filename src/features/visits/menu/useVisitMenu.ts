/*
 * Keeps the state behind a visit menu: the call charge, fetched anew whenever the page shows, and
 * whether units are linked, which decides where `openPhone` leads. Both `onLoad` and the tap fill
 * `hasUnit` through `findUnits`.
 */
import { ref, shallowRef } from 'vue'
import { whileLoading } from '@/core/notices'
import { onLoad, onShow, openPage, useGoOn } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { latestOnly, useAction } from '@/core/use'
import { linkedUnits } from '@/features/units'
import { type CallCharge, latestCharge } from '@/features/wallet'
import type { Menu } from './menus'

export function useVisitMenu(menu: Menu) {
  const charge = shallowRef<CallCharge>()
  /** Not known until the server has told. */
  const hasUnit = ref<boolean>()

  async function findUnits() {
    hasUnit.value = (await linkedUnits()).length > 0
  }

  onLoad(() => {
    whileLoading(findUnits).catch((failure) => console.warn('The linked units are not known yet', failure))
  })
  // The charge is set in this callback, not from what the call returns.
  const findCharge = latestOnly(latestCharge, (latest) => {
    charge.value = latest
  })
  onShow(() => {
    charge.value = undefined
    return findCharge()
  })

  const goOn = useGoOn()
  const { run: openPhone } = useAction(async () => {
    // Asks only if the load has left the answer open; a second failure is told and no page opens.
    if (hasUnit.value === undefined) {
      try {
        await whileLoading(findUnits)
      } catch (failure) {
        return tellFailure(failure, '获取绑定亲情电话单位失败')
      }
    }
    // Each is a route with an optional query, spread into the arguments of `openPage`.
    const { withUnit, withoutUnit } = menu.opening
    await goOn(() => openPage(...(hasUnit.value ? withUnit : withoutUnit)))
  })

  return { charge, openPhone }
}
