import { type Ref, watch } from 'vue'
import { useLookAgain } from '@/features/money/payment'
import type { PostOrder } from './postOrder'

const patience = 3000
export const isSettling = (order?: PostOrder | null) => order?.payStatus === 2

/** While the payment of an order is being settled and people see the page, it is read again and again. */
export function useSettling(order: Ref<PostOrder | null | undefined>, read: () => unknown) {
  const { lookLater } = useLookAgain(patience, look)
  const goOn = () => isSettling(order.value) && lookLater()
  async function look() {
    await read()
    // A look that has failed changes nothing that is watched.
    goOn()
  }
  watch(order, goOn)
}
