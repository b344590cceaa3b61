import { computed, type Ref, ref } from 'vue'
import { askResult, type Endpoint, type Page, type Received, rowsOf, tellFailure } from '../server'

export interface ListPage<Row> {
  rows: Row[]
  pageCount: number
}

/** One page from a service that answers `data` and `pageCount`. */
export async function askPage<Row>(endpoint: Endpoint, wish: object): Promise<ListPage<Received<Row>>> {
  const result = await askResult<Partial<Page<Row>> | null>(endpoint, wish)
  return { rows: rowsOf(result?.data), pageCount: result?.pageCount ?? 0 }
}

/** For a list that comes in one piece. */
export const onlyPage = <Row>(rows: Row[]): ListPage<Row> => ({ rows, pageCount: 1 })

/** All rows at once, to look for some among them. */
export async function allRows<Row>(fetchPage: (page: number) => Promise<ListPage<Row>>) {
  const all: Row[] = []
  for (let page = 1, last = 1; page <= last; page++) {
    const { rows, pageCount } = await fetchPage(page)
    all.push(...rows)
    last = pageCount
  }
  return all
}

/**
 * A list that grows page by page. `isData` (it is empty), `isLoading` and `isComplete` are what its footer shows.
 * `refresh` keeps the old rows until the new ones are there; `restart` is for a filter under which they would mislead,
 * and `renew` for people who come back: they find themselves where they were.
 * With `tell` a failure is also told in passing, in these words where the server has none.
 */
export function usePagedList<Row>(fetchPage: (page: number) => Promise<ListPage<Row>>, tell?: string | true) {
  const rows = ref([]) as Ref<Row[]>
  const arrived = ref({ page: 0, pageCount: 0 })
  const isLoading = ref(false)
  const failed = ref(false)
  let newest = 0
  /** How many pages `rows` holds. */
  let shown = 0

  async function load(page: number, first = page): Promise<void> {
    const own = ++newest
    isLoading.value = true
    failed.value = false
    try {
      const wanted = Array.from({ length: page - first + 1 }, (_, at) => first + at)
      const pages = await Promise.all(wanted.map((one) => fetchPage(one)))
      if (own !== newest) return
      const fresh = pages.flatMap((one) => one.rows)
      const { pageCount } = pages[pages.length - 1]!
      rows.value = first === 1 ? fresh : [...rows.value, ...fresh]
      arrived.value = { page, pageCount }
      shown = page
      // Where `fetchPage` leaves rows out, a page without any is not yet an empty list.
      if (!rows.value.length && page < pageCount) return await load(page + 1)
    } catch (failure) {
      if (own !== newest) return
      console.warn(`Page ${page} of a list did not arrive`, failure)
      failed.value = true
      if (tell) tellFailure(failure, tell === true ? undefined : tell)
    }
    isLoading.value = false
  }

  const isData = computed(() => arrived.value.page > 0 && rows.value.length === 0)
  const isComplete = computed(
    () => arrived.value.page > 0 && arrived.value.page >= arrived.value.pageCount && rows.value.length > 0,
  )

  function refresh(pages = 1) {
    arrived.value = { page: 0, pageCount: 0 }
    return load(pages, 1)
  }

  const renew = () => refresh(Math.max(1, shown))

  function restart() {
    rows.value = []
    shown = 0
    return refresh()
  }

  /** The next page, for the end of the list. One that failed is only asked for again by hand. */
  async function more() {
    if (!failed.value) await retry()
  }

  async function retry() {
    if (!isLoading.value && !isComplete.value && !isData.value) await load(arrived.value.page + 1)
  }

  return {
    rows,
    isLoading,
    isData,
    isComplete,
    failed,
    refresh: () => refresh(),
    renew,
    restart,
    more,
    retry,
  }
}

export type PagedList<Row> = ReturnType<typeof usePagedList<Row>>

/** What is shown of a list that grows: its rows, and how its end stands. */
export interface GrowingList<Row> {
  readonly rows: Readonly<Ref<readonly Row[]>>
  readonly isData: Readonly<Ref<boolean>>
  readonly isLoading: Readonly<Ref<boolean>>
  readonly isComplete: Readonly<Ref<boolean>>
  readonly failed: Readonly<Ref<boolean>>
  retry(): unknown
}
