/*
 * Loads the reservation named in the page's query and offers a button to cancel it while its
 * status is '0'. A cancellation that is done leads back, a failed one loads the record again, and
 * an unclear one leaves the page as it is.
 */
import { goBack, onLoad, useGoOn } from '@/core/pages'
import { store } from '@/core/store'
import { useAction, useRecord } from '@/core/use'
import { ask, type ResultButton, useRecordChange } from '@/ui'
import { cancelReservation, type Reservation, readReservation } from '../reservations'

export function useReservationDetail() {
  const loaded = useRecord(async (id: string) => (id ? readReservation(id) : undefined), {
    otherwise: '获取信息失败',
  })
  onLoad(({ id = '' }) => {
    store.wardenReserveId = id
    return loaded.load(id)
  })

  const changeRecord = useRecordChange()
  const goOn = useGoOn()
  const { run: cancel, busy } = useAction(async ({ id }: Reservation) => {
    if (!(await ask({ msg: '确认取消该预约吗？' }))) return
    const outcome = await changeRecord({
      send: () => cancelReservation(id),
      // Reads the reservation afresh and accepts '4' alone, so one that cannot be found does not
      // count as cancelled.
      isDone: async () => (await readReservation(id))?.status === '4',
      done: '已取消',
      failed: '取消失败，请稍后重试',
      unclear: '没有收到回复，请稍后查看预约是否已取消',
    })
    // Where the line is down, a second failure would only cover what has just been said.
    if (outcome !== 'unclear') await goOn(outcome === 'done' ? goBack : loaded.retry)
  })

  // `busy` is read at each call, so the button has to be asked for again when it changes.
  const buttonFor = (reservation?: Reservation): ResultButton | undefined =>
    reservation?.status === '0'
      ? { text: '取消预约', isSoft: true, disabled: busy.value, tap: () => cancel(reservation) }
      : undefined

  return { loaded, buttonFor }
}
