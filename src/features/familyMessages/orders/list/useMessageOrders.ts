import { ref } from 'vue'
import { endpointTable } from '@/core/server'
import { useMessageList } from '../../service'

/** By its place in this row the tab path of the service's home names a filter. */
export const orderFilters = [
  { name: 'all', title: '全部', payStatusList: [] },
  { name: 'unpaid', title: '待付款', payStatusList: [0] },
  { name: 'paid', title: '已付款', payStatusList: [1, 8] },
  { name: 'closed', title: '交易关闭', payStatusList: [7, 5] },
  { name: 'refund', title: '退款', payStatusList: [4, 6] },
] as const

type Filter = (typeof orderFilters)[number]

/** The orders at the default unit: messages that cost something, and letters from inside whose reading does. */
export function useMessageOrders(part: number) {
  const filterAt = (at: number): Filter => orderFilters[at] ?? orderFilters[0]
  const filter = ref(filterAt(part))

  const list = useMessageList(endpointTable.reqOrderList, () => ({
    isNeedPay: 'Y',
    payStatusList: filter.value.payStatusList,
  }))

  function choose(name: Filter['name']) {
    filter.value = orderFilters.find((one) => one.name === name)!
    return list.restart()
  }

  return { filter, list, choose }
}
