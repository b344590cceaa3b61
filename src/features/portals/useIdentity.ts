import { orElse, whileLoading } from '@/core/notices'
import { openPage, useGoOn } from '@/core/pages'
import { api, endpointTable, http } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import type { Calls } from './portals'

/** Detention centres are still served by the older service. */
async function hasApplied(syoutype: Calls['unitType']) {
  const wish = { creuser: store.familyinfo.id ?? '', syoutype, params: { pageNo: 1, pageSize: 10 } }
  if (syoutype !== 'KANSOUSUO') {
    const { result } = await api.familyphone.get_family_verify_list(wish)
    return result.data.length > 0
  }
  const header = { 'Content-Type': 'application/json;charset=utf-8' }
  const options = { method: 'POST', header }
  const { result } = await http<{ rows: unknown[] }>(endpointTable.famliyVerifyList, wish, options)
  return result.rows.length > 0
}

/** Leads to the family's applications, or to the form for the first one; the list says for itself what went wrong. */
export function useIdentity(calls: Calls | undefined) {
  const goOn = useGoOn()
  const { run } = useAction(async () => {
    if (!calls) return
    const isKnown = await whileLoading(() => hasApplied(calls.unitType)).catch(orElse(true))
    const route = isKnown ? 'pages/addFamilies/list' : 'pages/addFamilies/addBaseInfo'
    await goOn(() => openPage(route, { syoufkID: calls.unitType }))
  })
  return run
}
