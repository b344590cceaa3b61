/*
 * Carries out what people choose for an order in the list: cancelling, deleting or changing it.
 * Cancelling takes two steps that share `cancelled`: `offerReasons` keeps the order and opens the
 * reasons, then `cancel` sends the chosen one. Cancelling and deleting end in `show`, which renews
 * the list unless the outcome is unclear, while changing leaves for another page.
 */
import { ref, shallowRef } from 'vue'
import { whileLoading } from '@/core/notices'
import { openPage, useGoOn } from '@/core/pages'
import { askResult, endpointTable, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { ask, useRecordChange } from '@/ui'
import { readPlacedMail } from '../change/placedMail'
import { findOrders, type PostOrder } from '../postOrder'
import { mayCancel, useOrderCancelling } from '../useOrderCancelling'

/**
 * Looks for the order among those of its former state. It counts as gone only if the whole list
 * was seen: with 130 orders just 100 rows arrive, so the answer is false even if the id is not
 * among them.
 */
async function isGone({ id, orderStatus }: PostOrder) {
  const filter = { orderStatus: String(orderStatus) }
  const { rows, count } = await findOrders(filter, { pageNo: 1, pageSize: 100 })
  return rows.length === count && rows.every((row) => row.id !== id)
}

/** What can be done with an order in its list; `renew` shows what has come of it. */
export function useOrderActions(renew: () => unknown) {
  const goOn = useGoOn()
  const changeOrder = useRecordChange()
  const cancelOrder = useOrderCancelling()

  const cancelled = shallowRef<PostOrder>()
  const isCancelling = ref(false)

  const { run: offerReasons } = useAction(async (order: PostOrder) => {
    try {
      // Asked before any reason is offered, so nobody picks one for an order that can't be
      // cancelled.
      if (!(await mayCancel(order))) return
    } catch (failure) {
      return tellFailure(failure)
    }
    // Must be set before a reason is chosen, since `cancel` does nothing without it.
    cancelled.value = order
    isCancelling.value = true
  })

  /** Where the line is down, a second failure would only cover what has just been said. */
  const show = (outcome: string) => outcome !== 'unclear' && void renew()

  const { run: cancel, busy } = useAction(async (reason: string) => {
    if (!cancelled.value) return
    isCancelling.value = false
    show(await cancelOrder(cancelled.value, reason))
  })

  const { run: remove } = useAction(async (order: PostOrder) => {
    const msg = '删除后将无法恢复、查看和修改订单相关信息'
    // Nothing is sent unless people confirm.
    if (!(await ask({ title: '确认删除', msg, successLabel: '确定' }))) return
    const { id, orderType, orderStatus } = order
    const outcome = await changeOrder({
      send: () => askResult(endpointTable.deleteMailOrder, { id, orderType, orderStatus }),
      isDone: () => isGone(order),
      done: '删除成功',
      failed: '删除失败，请重试',
      unclear: '没有收到回复，请稍后查看订单是否已删除',
    })
    show(outcome)
  })

  const { run: change } = useAction(async (order: PostOrder) => {
    try {
      // The placed mail is stored before its page opens, with `grade` taken from the row of the
      // list. If reading fails, the store stays as it was and no page opens.
      store.mailOldSave = { ...(await whileLoading(() => readPlacedMail(order))), grade: order.grade }
    } catch (failure) {
      return tellFailure(failure)
    }
    // Whatever is not a letter goes to the postcard's page; `buttonsFor` offers no change for
    // goods.
    const page =
      order.orderType === 1 ? 'pages/e_mailbox/mod_mailbox' : 'pages/postcard/postcard_img/mod_postcard_img'
    await goOn(() => openPage(page))
  })

  return { offerReasons, isCancelling, cancel, busy, remove, change }
}

export type OrderActions = ReturnType<typeof useOrderActions>
