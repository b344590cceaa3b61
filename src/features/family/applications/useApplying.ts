import { orElse, whileLoading } from '@/core/notices'
import { openPage, type Query, type Route, useGoOn } from '@/core/pages'
import { endpointTable, http, rowsOf } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { sentApplications } from './sentApplications'

/** Detention centres are still served by the older service. */
async function hasApplied(syoutype: string) {
  const wish = { syoutype, params: { pageNo: 1, pageSize: 10 } }
  if (syoutype !== 'KANSOUSUO') return (await sentApplications(wish)).length > 0
  const header = { 'Content-Type': 'application/json;charset=utf-8' }
  const options = { method: 'POST', header }
  const { result } = await http<{ rows?: unknown[] } | null>(
    endpointTable.famliyVerifyList,
    { creuser: store.familyinfo.id ?? '', ...wish },
    options,
  )
  // Without a list nobody knows, and the page of applications leads to the form, too.
  return result?.rows === undefined || rowsOf(result.rows).length > 0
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
