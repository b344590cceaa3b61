import { orElse, whileLoading } from '@/core/notices'
import { openPage, type Query, type Route, useGoOn } from '@/core/pages'
import { api, endpointTable, http } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'

/** Detention centres are still served by the older service. */
async function hasApplied(syoutype: string) {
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

/**
 * Leads to the family's applications at one type of unit, or to the form for the first one, which is told `forForm`.
 * The list says for itself what went wrong.
 */
export function useApplying(
  syoufkID: string | undefined,
  forForm: Query = {},
  form: Route = 'pages/addFamilies/addBaseInfo',
) {
  const goOn = useGoOn()
  const { run } = useAction(async () => {
    if (!syoufkID) return
    const isKnown = await whileLoading(() => hasApplied(syoufkID)).catch(orElse(true))
    await goOn(() =>
      isKnown ? openPage('pages/addFamilies/list', { syoufkID }) : openPage(form, { syoufkID, ...forForm }),
    )
  })
  return run
}
