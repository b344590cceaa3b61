import { endpointTable } from '@/core/server'
import { keepOpenly } from '@/core/store'
import { askPage, usePagedList } from '@/core/use'

interface DailySentence {
  id: string
  backImg: string
  /** "2024-09-07" */
  pushDayFormat: string
  pushDayWeek: string
  content: string
}

const key = 'datalist'

/** One that came without its day cannot be shown, and is left out. */
export async function fetchSentences(pageNo: number) {
  const wish = { pageNo, pageSize: 5 }
  const { rows, pageCount } = await askPage<DailySentence>(endpointTable.getWordDayList, wish)
  return { rows: rows.filter(({ pushDayFormat }) => pushDayFormat), pageCount }
}

/** What the list shows is kept for the page of a single one, which goes on from there. */
export function useSentences() {
  let next = 1
  const list = usePagedList(async (page) => {
    const found = await fetchSentences(page)
    next = page + 1
    return found
  }, true)
  return {
    list,
    handOver() {
      keepOpenly(key, JSON.stringify(list.rows.value))
      return next
    },
  }
}

export function handedSentences(): DailySentence[] {
  try {
    return JSON.parse(localStorage.getItem(key) ?? '[]')
  } catch {
    return []
  }
}
