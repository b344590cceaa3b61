import { ref } from 'vue'
import { usePagedList } from '@/core/use'
import { knownUnit } from '../../service'
import { findOrders } from '../messageOrder'

/** By its place in this row the tab path of the service's home names a filter. */
export const orderFilters = [
  { name: 'all', title: '全部', payStatusList: [] },
  { name: 'unpaid', title: '待付款', payStatusList: [0] },
  { name: 'paid', title: '已付款', payStatusList: [1, 8] },
  { name: 'closed', title: '交易关闭', payStatusList: [7, 5] },
  { name: 'refund', title: '退款', payStatusList: [4, 6] },
] as const

type Filter = (typeof orderFilters)[number]

const pageSize = 10

/** The orders at the default unit: messages that cost something, and answers whose reading does. */
export function useOrderList(part: number) {
  const filterAt = (at: number): Filter => orderFilters[at] ?? orderFilters[0]
  const filter = ref(filterAt(part))

  const list = usePagedList(async (pageNo) => {
    const { payStatusList } = filter.value
    const syoufk = (await knownUnit()).data?.syoufk
    if (!syoufk) return { rows: [], pageCount: 0 }
    const { rows, count } = await findOrders({ syoufk, pageNo, pageSize, isNeedPay: 'Y', payStatusList })
    return { rows, pageCount: Math.ceil(count / pageSize) }
  }, true)

  function choose(name: Filter['name']) {
    filter.value = orderFilters.find((one) => one.name === name)!
    return list.restart()
  }

  return { filter, list, choose, chooseAt: (at: number) => choose(filterAt(at).name) }
}
