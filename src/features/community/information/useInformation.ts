/*
 * Finds the columns of articles and lists what stands in the chosen one. The first load looks for
 * the columns, takes a first one and then asks for its articles; later loads go straight to the
 * articles, since the column is kept. Choosing another column restarts the list through the same
 * loader.
 */
import { ref, shallowRef } from 'vue'
import { gettime } from '@/core/format'
import { onLoad } from '@/core/pages'
import { askServer, endpointTable, httpJk, rowsOf } from '@/core/server'
import { store } from '@/core/store'
import { onlyPage, usePagedList } from '@/core/use'

interface Column {
  name: string
  title: string
}

interface InformationRow {
  id: string
  title?: string
  thetime?: string
  cover?: string
}

/**
 * Shared by the requests for the menu and for the articles; as const keeps the two values as
 * literal types.
 */
const ofArticles = { by: 'http1', method: 'GET' } as const

/** The columns in which people take part in the community; everybody else has the service's own. */
async function findColumns() {
  const { communityUserId } = store.userinfo
  if (communityUserId) {
    type Channel = { paramId: string; paramName?: string | null }
    const { result } = await httpJk<Channel[]>(endpointTable.cm_infomationList, { communityUserId })
    // A column whose name is null or empty is left out, and the id becomes a string even if the
    // server sends a number.
    const columns = rowsOf(result).flatMap(({ paramId, paramName }): Column[] =>
      paramName ? [{ name: String(paramId), title: paramName }] : [],
    )
    return { tabs: columns, first: columns[0]?.name }
  }
  type Listed = { id: string; name: string; parent_id: number | string }
  const { result } = await askServer<Listed[]>(endpointTable.information_menu, {}, ofArticles)
  const all = rowsOf(result)
  // The parent may come as a number or a string: 0 and "0" both mark a column of the top level,
  // while 3 does not.
  const tabs = all
    .filter(({ parent_id }) => Number(parent_id) === 0)
    .map(({ id, name }): Column => ({ name: String(id), title: name }))
  return { tabs, first: all[0] && String(all[0].id) }
}

/** "今天 08:05"; days before the last three without their year. */
export const listedTime = (time?: string) => gettime(time).replace(/^\d{4}-/, '')

export function useInformation() {
  const columns = shallowRef<Column[]>([])
  // Undefined until a first column is found or somebody chooses one.
  const column = ref<string>()

  const list = usePagedList(async () => {
    if (!column.value) {
      const { tabs, first } = await findColumns()
      // People may have asked twice, and have chosen a column since the first answer.
      if (!column.value) {
        columns.value = tabs
        column.value = first
      }
    }
    // Without a column there is nothing to ask for, so the list is empty. The column stays unset,
    // and the next refresh looks for the columns again.
    if (!column.value) return onlyPage([])
    const wish = { column: column.value }
    const { result } = await askServer<InformationRow[]>(endpointTable.information_list, wish, ofArticles)
    return onlyPage(rowsOf(result))
  }, '网络连接失败,请稍后重试')
  onLoad(list.refresh)

  function choose(chosen: string) {
    // Set before the restart, because the loader reads the column from here.
    column.value = chosen
    return list.restart()
  }

  return { columns, column, list, choose }
}
