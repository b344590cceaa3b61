import { computed, type Ref, ref } from 'vue'

export interface ListPage<Row> {
  rows: Row[]
  pageCount: number
}

/**
 * A list that grows page by page. `isData` (it is empty), `isLoading` and `isComplete` are what its footer shows.
 * After a change of filter or search call `refresh`; empty `rows` first when the old ones would mislead.
 */
export function usePagedList<Row>(fetchPage: (page: number) => Promise<ListPage<Row>>) {
  const rows = ref([]) as Ref<Row[]>
  const arrived = ref({ page: 0, pageCount: 0 })
  const isLoading = ref(false)
  const failed = ref(false)
  let newest = 0

  async function load(page: number) {
    const own = ++newest
    isLoading.value = true
    failed.value = false
    try {
      const reply = await fetchPage(page)
      if (own !== newest) return
      rows.value = page === 1 ? reply.rows : [...rows.value, ...reply.rows]
      arrived.value = { page, pageCount: reply.pageCount }
    } catch (failure) {
      if (own !== newest) return
      console.warn(`Page ${page} of a list did not arrive`, failure)
      failed.value = true
    }
    isLoading.value = false
  }

  const isData = computed(() => arrived.value.page > 0 && rows.value.length === 0)
  const isComplete = computed(
    () => arrived.value.page > 0 && arrived.value.page >= arrived.value.pageCount && rows.value.length > 0,
  )

  function refresh() {
    arrived.value = { page: 0, pageCount: 0 }
    return load(1)
  }

  /** The next page, for the end of the list. One that failed is only asked for again by hand. */
  async function more() {
    if (!failed.value) await retry()
  }

  async function retry() {
    if (!isLoading.value && !isComplete.value && !isData.value) await load(arrived.value.page + 1)
  }

  return { rows, isLoading, isData, isComplete, failed, refresh, more, retry }
}
