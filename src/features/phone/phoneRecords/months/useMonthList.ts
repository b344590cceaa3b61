import { computed, ref, shallowRef } from 'vue'
import { events } from '@/core/events'
import { onLoad, onReachBottom, onShow } from '@/core/pages'
import { askServer, type Received, rowsOf, unrefused } from '@/core/server'
import { latestOnly } from '@/core/use'
import { monthOf } from './month'

declare module '@/core/events' {
  interface AppEvents {
    /** A booking was cancelled or deleted, which may have changed the bills. */
    refreshRecordList: undefined
  }
}

const firstRows = 20
const moreRows = 10

/** The records of one month. The service has no next page: a longer first one is asked for, and replaces the list. */
export function useMonthList<Row>(path: string, { isRenewed = false } = {}) {
  const month = ref(monthOf())
  const rows = shallowRef<Received<Row>[]>([])
  /** Unknown until the month's first answer. */
  const total = ref<number>()
  const isLoading = ref(false)
  const failed = ref(false)
  let size = firstRows

  const ask = latestOnly(
    async () =>
      unrefused(
        await askServer<Row[]>(path + month.value, { current: 1, size }, { by: 'http2', method: 'GET' }),
      ),
    ({ result, page }) => {
      rows.value = rowsOf(result)
      // A list that comes shorter than it was asked for is at its end, whatever the total says.
      total.value = rows.value.length < size ? rows.value.length : Number(page?.total ?? size)
      isLoading.value = false
    },
  )

  function load() {
    isLoading.value = true
    failed.value = false
    return ask().catch((failure) => {
      console.warn('The records of a month did not arrive', failure)
      isLoading.value = false
      failed.value = true
    })
  }

  function choose(chosen: string) {
    month.value = chosen
    rows.value = []
    total.value = undefined
    size = firstRows
    return load()
  }

  onLoad(({ riqi }) => choose(monthOf(riqi)))
  onShow(() => isRenewed && !isLoading.value && load())
  events.on('refreshRecordList', load)
  onReachBottom(() => {
    if (isLoading.value || failed.value || rows.value.length >= (total.value ?? 0)) return
    size += moreRows
    return load()
  })

  const isData = computed(() => total.value === 0)
  const isComplete = computed(() => !isData.value && rows.value.length >= Number(total.value))
  return { month, rows, choose, isLoading, failed, isData, isComplete, retry: load }
}
