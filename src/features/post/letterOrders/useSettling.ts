import { type Ref, watch } from 'vue'
import { useLookAgain } from '@/features/money/payment'
import type { PostOrder } from './postOrder'

const settling = 2
const patience = 3000

/** While the payment of an order is being settled and people see the page, it is read again and again. */
export function useSettling(order: Ref<PostOrder | null | undefined>, read: () => unknown) {
  const { lookWhile } = useLookAgain(patience, look)
  const goOn = () => lookWhile(Number(order.value?.payStatus) === settling, order.value)
  async function look() {
    await read()
    // A look that has failed changes nothing that is watched.
    goOn()
  }
  watch(order, goOn)
}
