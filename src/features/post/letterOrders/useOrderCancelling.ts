import { whileLoading } from '@/core/notices'
import { askResult, endpointTable } from '@/core/server'
import { ask, useRecordChange } from '@/ui'
import { endpoints } from './endpoints'
import { type OrderKey, type PostOrder, readOrder } from './postOrder'

/** Whether people want to cancel an order also when the gift for a first one goes with it. */
export async function mayCancel({ id, cashGift }: Pick<PostOrder, 'id' | 'cashGift'>) {
  const losesGift =
    Boolean(Number(cashGift)) &&
    (await whileLoading(() => askResult<boolean>(endpointTable.cancelOrderClew, { id })))
  const msg = '取消新客首单订单，首单礼金无法恢复'
  return !losesGift || ask({ msg, cancelLabel: '暂不取消', successLabel: '前往取消' })
}

/** Cancels an unpaid order, and tells what came of it. */
export function useOrderCancelling() {
  const changeOrder = useRecordChange()
  return ({ id, orderType }: OrderKey, cancleReason: string) =>
    changeOrder({
      send: () => askResult(endpoints.cancelPostOrder, { id, cancleReason, orderType }),
      isDone: async () => (await readOrder({ id, orderType }))?.orderStatus === 0,
      title: '取消中...',
      done: '取消成功',
      failed: '取消失败，请重试',
      unclear: '没有收到回复，请稍后查看订单是否已取消',
    })
}
