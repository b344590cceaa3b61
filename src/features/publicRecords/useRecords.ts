/*
 * Loads one kind of public records page by page. `useRecords` wires a paged list to the page's
 * events: opening and pulling down refresh it, reaching the bottom asks for more. Each page goes
 * through `find`, which turns the server's reply into rows and a page count.
 */
import { onLoad, onPullDownRefresh, onReachBottom } from '@/core/pages'
import { askResult, endpointTable, rowsOf } from '@/core/server'
import { store } from '@/core/store'
import { usePagedList } from '@/core/use'
import type { RecordKind } from './kinds'

type Row = Record<string, string | number | undefined>
interface Records {
  rows?: Row[]
  params?: { totalPage?: number }
}

const pageSize = 10

async function find(action: string, code: string, pageNo: number) {
  const data = { filter: { code, status: 'P' }, params: { pageNo, pageSize } }
  const wish = { action, json: { data } }
  const service = { by: 'http', method: 'GET' } as const
  const result = await askResult<Records | null>(endpointTable.affairs_do, wish, service)
  // The reply may be null or lack its parts; a missing `totalPage` counts as 0 pages.
  return { rows: rowsOf(result?.rows), pageCount: result?.params?.totalPage ?? 0 }
}

/** The records of the inmate whom the family chose last; without one there is nothing to ask for. */
export function useRecords({ action }: RecordKind) {
  const list = usePagedList(async (page) => {
    const [inmate] = store.perinfo
    if (!action || !inmate?.code) return { rows: [], pageCount: 0 }
    return find(action, inmate.code, page)
  }, true)

  onLoad(list.refresh)
  onPullDownRefresh(list.refresh)
  onReachBottom(list.more)
  return list
}
