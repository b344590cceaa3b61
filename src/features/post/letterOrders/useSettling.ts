import { type Ref, watch } from 'vue'
import { useTimer } from '@/core/use'
import type { PostOrder } from './postOrder'

const settling = 2
const patience = 3000

/** While the payment of an order is being settled, it is read again and again. */
export function useSettling(order: Ref<PostOrder | null | undefined>, read: () => unknown) {
  const timer = useTimer()
  watch(order, (now) => {
    if (now?.payStatus === settling) timer.after(patience, read)
  })
}
