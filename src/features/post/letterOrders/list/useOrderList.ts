import { ref } from 'vue'
import { utf16toEntities } from '@/core/format'
import { usePagedList } from '@/core/use'
import { findOrders } from '../postOrder'

export const orderTabs = [
  { name: 'all', title: '全部', orderStatus: '' },
  { name: 'waitpay', title: '待付款', orderStatus: '1' },
  { name: 'payed', title: '待发件', orderStatus: '2' },
  { name: 'sucpay', title: '已发件', orderStatus: '3' },
] as const
type OrderTab = (typeof orderTabs)[number]['name']

const usual = 10
const searched = 100

/** All orders of the letter service, by their state or by the letter's text. */
export function useOrderList() {
  const tab = ref<OrderTab>('all')
  const search = ref('')

  const filter = () =>
    search.value
      ? { emailContent: utf16toEntities(search.value) }
      : { orderStatus: orderTabs.find(({ name }) => name === tab.value)?.orderStatus }

  const list = usePagedList(async (pageNo) => {
    const page = { pageNo, pageSize: search.value ? searched : usual }
    const { rows, count } = await findOrders(filter(), page)
    // The service names no last page: a long list ends with the first empty one.
    const isLast = !rows.length || count < page.pageSize
    return { rows, pageCount: isLast ? pageNo : pageNo + 1 }
  }, true)

  function choose(chosen: OrderTab) {
    tab.value = chosen
    search.value = ''
    return list.restart()
  }

  function find(text: string) {
    tab.value = 'all'
    search.value = text
    return list.refresh()
  }

  return { tab, search, list, choose, find }
}

export type OrderList = ReturnType<typeof useOrderList>
