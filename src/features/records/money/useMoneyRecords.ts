import { ref } from 'vue'
import { onLoad } from '@/core/pages'
import { serverMonth } from '@/core/server'
import { usePagedList } from '@/core/use'
import { moneyTabs } from './tabs'

/** One kind of records in one year. A tap on a tab also turns back to this year. */
export function useMoneyRecords() {
  const thisYear = Number(serverMonth().slice(0, 4))
  const tab = ref(0)
  const year = ref(thisYear)
  const choices = ref(0)
  const list = usePagedList((page) => moneyTabs[tab.value]!.find(page, year.value), true)

  function choose(type: string) {
    tab.value = moneyTabs[Number(type)] ? Number(type) : 0
    year.value = thisYear
    choices.value++
    return list.restart()
  }
  onLoad(({ type = '0' }) => choose(type))

  return { tab, year, thisYear, choices, list, choose }
}
