import { api, type LinkedUnit, rowsOf } from '@/core/server'
import { store } from '@/core/store'

/** The units whose family phone is linked to the signed-in family's number. */
export async function linkedUnits() {
  const { result } = await api.familyphone.get_linked_syou_list({ phone: store.familyinfo.phone ?? '' })
  return rowsOf(result)
}

export const wantsDeposit = ({ payMode }: LinkedUnit) => payMode === 'deposit'

/** A family pays by deposit alone, without a balance, when every unit it is linked to asks for one. */
export const paysByDeposit = (units: readonly LinkedUnit[]) => units.length > 0 && units.every(wantsDeposit)
