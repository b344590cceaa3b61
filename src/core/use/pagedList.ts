import { computed, nextTick, type Ref, ref } from 'vue'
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

/** As many as a browser asks one server for at the same time. */
const sideBySide = 6

/** All rows at once, to look for some among them. It fails when a page is missing. */
export async function allRows<Row>(fetchPage: (page: number) => Promise<ListPage<Row>>) {
  const first = await fetchPage(1)
  const pages = [first.rows]
  let last = first.pageCount
  let next = 2
  async function takeOthers() {
    while (next <= last) {
      const page = next++
      try {
        pages[page - 1] = (await fetchPage(page)).rows
      } catch (failure) {
        last = 0
        throw failure
      }
    }
  }
  await Promise.all(Array.from({ length: Math.min(sideBySide, last - 1) }, takeOthers))
  return pages.flat()
}

/**
 * A list that grows page by page. `isData` (it is empty), `isLoading` and `isComplete` are what its footer shows.
 * `refresh` keeps the old rows until the new ones are there; `restart` is for a filter under which they would mislead,
 * and `renew` for people who come back: they find themselves where they were.
 * With `tell` a failure is also told in passing, in these words where the server has none; it covers no other news, such
 * as that of a record which was just cancelled.
 */
export function usePagedList<Row>(fetchPage: (page: number) => Promise<ListPage<Row>>, tell?: string | true) {
  const rows = ref([]) as Ref<Row[]>
  const arrived = ref({ page: 0, pageCount: 0 })
  const isLoading = ref(false)
  const failed = ref(false)
  let newest = 0
  /** The pages that `rows` holds. */
  let shown: Row[][] = []
  let rowsInSight: (() => RowsInSight | undefined) | undefined
  /** Asks once more for what has failed: of a long list that is renewed, all pages, or people would lose their place. */
  let again = () => Promise.resolve()

  /** Those of `soon` are asked for first, and shown before the others arrive. */
  async function load(page: number, first = page, soon: number[] = []): Promise<void> {
    const own = ++newest
    again = () => load(page, first, soon)
    isLoading.value = true
    failed.value = false
    try {
      const early = soon.length ? await Promise.all(soon.map((one) => fetchPage(one))) : []
      if (own !== newest) return
      if (early.length) {
        rows.value = shown.flatMap((old, at) => early[soon.indexOf(at + 1)]?.rows ?? old)
      }
      const wanted = Array.from({ length: page - first + 1 }, (_, at) => first + at)
      const pages = await Promise.all(wanted.map((one) => early[soon.indexOf(one)] ?? fetchPage(one)))
      if (own !== newest) return
      shown = [...shown.slice(0, first - 1), ...pages.map((one) => one.rows)]
      rows.value = first === 1 ? shown.flat() : [...rows.value, ...pages.flatMap((one) => one.rows)]
      const { pageCount } = pages[pages.length - 1]!
      arrived.value = { page, pageCount }
      // Where `fetchPage` leaves rows out, a page without any is not yet an empty list.
      if (!rows.value.length && page < pageCount) return await load(page + 1)
    } catch (failure) {
      if (own !== newest) return
      console.warn(`Page ${page} of a list did not arrive`, failure)
      failed.value = true
      if (tell) tellFailure(failure, tell === true ? undefined : tell, { givesWay: true })
    }
    isLoading.value = false
  }

  const isData = computed(() => arrived.value.page > 0 && rows.value.length === 0)
  const isComplete = computed(
    () => arrived.value.page > 0 && arrived.value.page >= arrived.value.pageCount && rows.value.length > 0,
  )

  function refresh(pages = 1, soon?: number[]) {
    arrived.value = { page: 0, pageCount: 0 }
    return load(pages, 1, soon)
  }

  /** The pages in sight, of many. */
  function pagesInSight() {
    const sight = rowsInSight?.()
    if (!sight) return []
    let end = 0
    return shown.flatMap((page, at) => {
      const start = end
      end += page.length
      return start <= sight.last && end > sight.first ? [at + 1] : []
    })
  }

  async function renew() {
    // By then the screen that people come back to is laid out.
    if (rowsInSight && shown.length > 1) await nextTick()
    return refresh(Math.max(1, shown.length), pagesInSight())
  }

  function restart() {
    rows.value = []
    shown = []
    return refresh()
  }

  /** The next page, for the end of the list. One that failed is only asked for again by hand. */
  async function more() {
    if (!failed.value) await retry()
  }

  async function retry() {
    if (isLoading.value || isComplete.value || isData.value) return
    await (failed.value ? again() : load(arrived.value.page + 1))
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
    followSight(find: () => RowsInSight | undefined) {
      rowsInSight = find
    },
  }
}

/** From 0. */
export interface RowsInSight {
  first: number
  last: number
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
  /** Whoever draws the rows says which of them people see: those are renewed first. */
  followSight?(find: () => RowsInSight | undefined): void
}
