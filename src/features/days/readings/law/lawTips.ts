import { askResult, endpointTable } from '@/core/server'
import { askPage, usePagedList } from '@/core/use'

export interface LawTip {
  id: string
  /** What it is about, in a word. */
  title: string
  secondLevel: string
  content: string
  pushDayFormat: string
}

/** Authors indent with blanks of the markup, which would be read as they stand. */
export const tipText = (content?: string) => content?.replace(/&nbsp;?/g, '') ?? ''

export const findLawTip = (id?: string) =>
  askResult<LawTip | null>(endpointTable.lawDetail, { id }, { method: 'GET' })

const findPage = (pageNo: number) => askPage<LawTip>(endpointTable.lawTipsList, { pageNo, pageSize: 10 })

export const newestLawTip = async () => (await findPage(1)).rows[0]

/** Its `refresh` brings other tips: the next page, and the first again instead of the last. */
export function useLawTips() {
  let skipped = 0
  let newest = 0
  let last = 1
  const list = usePagedList(async (page) => {
    newest = skipped + page
    const { rows, pageCount } = await findPage(newest)
    last = pageCount
    return { rows, pageCount: pageCount - skipped }
  })

  function refresh() {
    skipped = newest + 1 < last ? newest : 0
    return list.refresh()
  }
  return { ...list, load: list.refresh, refresh }
}
