import { computed, ref, shallowRef, watch } from 'vue'
import { events } from '@/core/events'
import { showToast, whileSending } from '@/core/notices'
import { goBack, onLoad, useGoOn } from '@/core/pages'
import { isRefusal, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { changeOrderAddress, destinationOf, type OrderKey, orderTypeOf } from '@/features/post/letterOrders'
import { ask, useLeaving } from '@/ui'
import type { MailAddress } from '../addressBook'
import type { AddressList } from './useAddressList'

const textOf = ({ isDefault, ...entry }: MailAddress) => JSON.stringify(entry)

/** Tells of an entry whether the order, or else the checkout, sends it there as the page opens. */
async function findCurrent(order?: OrderKey) {
  const { id } = store.actaddress
  return order ? destinationOf(order) : (one: MailAddress) => one.id === id
}

/** Hands the chosen entry to the checkout that has opened the page, or with an `order` writes it into that order. */
export function usePickedAddress({ book, entries, chosenId, chosen, findAdded }: AddressList) {
  const goOn = useGoOn()
  const order = shallowRef<OrderKey>()
  const isCurrent = shallowRef<(address: MailAddress) => boolean>()
  onLoad(({ orderId, orderType }) => {
    order.value = orderId ? { id: orderId, orderType: orderTypeOf(orderType) } : undefined
    findCurrent(order.value).then(
      (isIt) => {
        isCurrent.value = isIt
      },
      (failure) => console.warn('Where the order goes did not arrive, and people choose', failure),
    )
  })
  watch([book.record, isCurrent], ([loaded, isIt]) => {
    if (!loaded || !isIt || chosenId.value !== undefined) return
    const fitting = loaded.filter(isIt)
    chosenId.value = fitting.length === 1 ? fitting[0]?.id : ''
  })

  /** The book as it was when the page opened. */
  const before = ref<string[]>()
  watch(entries, (now) => {
    if (book.record.value) before.value ??= now.map(textOf)
  })
  /** An address was corrected or added, which leaves the order as it is. */
  const isOrderBehind = computed(
    () => Boolean(order.value) && entries.value.some((one) => before.value?.includes(textOf(one)) === false),
  )

  useLeaving(() => isOrderBehind.value, '地址簿已更新，但这个订单仍会寄往原来的地址。确定离开吗？')

  async function changeOrder(key: OrderKey, address: MailAddress) {
    try {
      await whileSending(() => changeOrderAddress(key, address), { title: '修改订单地址中' })
    } catch (failure) {
      if (isRefusal(failure)) return tellFailure(failure, '修改失败，请重试')
      // An order takes few changes, so nobody should try again before they have looked.
      return goOn(async () => {
        const msg = '没有收到回复，订单的地址可能已经修改，请先查看订单'
        if (await ask({ msg, successLabel: '查看订单' })) await goBack()
      })
    }
    events.emit('postOrderChanged')
    showToast('修改成功', { icon: 'success' })
    await goOn(goBack)
  }

  const { run: confirm } = useAction(async () => {
    await findAdded()
    if (book.state.value === 'ready' && !entries.value.length)
      return showToast('暂无邮寄地址，可添加收货地址')
    if (!chosen.value) return showToast('请选择地址')
    if (order.value) return changeOrder(order.value, chosen.value)
    store.actaddress = chosen.value
    return goBack()
  })

  return { order, confirm }
}
