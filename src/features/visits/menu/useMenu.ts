/*
 * Drives a visit menu: shows the latest call charge and opens the phone service at the page that
 * fits whether the family has a linked unit. The units are asked for on load, and again at the tap
 * if that has brought no answer.
 */
import { ref, shallowRef } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { onLoad, onShow, openPage, useGoOn } from '@/core/pages'
import { api, messageOf } from '@/core/server'
import { store } from '@/core/store'
import { latestOnly, useAction } from '@/core/use'
import { type CallCharge, latestCharge } from '../callCharge'
import type { Menu } from './menus'

export function useMenu(menu: Menu) {
  const charge = shallowRef<CallCharge>()
  /** Not known until the server has told. */
  const hasUnit = ref<boolean>()

  async function findUnits() {
    const { result } = await api.familyphone.get_linked_syou_list({ phone: store.familyinfo.phone ?? '' })
    hasUnit.value = result.length > 0
  }

  onLoad(() => {
    // A failure here is only logged; `hasUnit` stays undefined, which makes `openPhone` ask again.
    whileLoading(findUnits).catch((failure) => console.warn('The linked units are not known yet', failure))
  })
  const findCharge = latestOnly(latestCharge)
  onShow(async () => {
    // Cleared first, so that no old charge is shown while the new one is on its way.
    charge.value = undefined
    charge.value = await findCharge()
  })

  const goOn = useGoOn()
  const { run: openPhone } = useAction(async () => {
    // Undefined means not known; false is an answer and leads to `withoutUnit`.
    if (hasUnit.value === undefined) {
      try {
        await whileLoading(findUnits)
      } catch (failure) {
        return showToast(messageOf(failure, '获取绑定亲情电话单位失败'))
      }
    }
    const { withUnit, withoutUnit } = menu.opening
    await goOn(() => openPage(...(hasUnit.value ? withUnit : withoutUnit)))
  })

  return { charge, openPhone }
}
