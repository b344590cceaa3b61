/*
 * Loads the talk named in the page's query and lets the family cancel it while it still waits, at
 * status '0'. The id goes into the store as well, where `useTalkList` finds it on its return and
 * reads that one row again. A cancellation that is done is also announced as an event.
 */
import { events } from '@/core/events'
import { goBack, onLoad, useGoOn } from '@/core/pages'
import { store } from '@/core/store'
import { useAction, useRecord } from '@/core/use'
import { ask, type ResultButton, useRecordChange } from '@/ui'
import { cancelTalk, readTalk, type Talk } from '../talks'

declare module '@/core/events' {
  interface AppEvents {
    /** The id of a talk that the family has cancelled. */
    talkCancelled: string
  }
}

export function useTalk() {
  const loaded = useRecord(async (id: string) => (id ? readTalk(id) : undefined), {
    otherwise: '获取信息失败',
  })
  onLoad(({ id = '' }) => {
    store.wardenReserveId = id
    return loaded.load(id)
  })

  const changeRecord = useRecordChange()
  const goOn = useGoOn()
  const { run: cancel, busy } = useAction(async ({ id }: Talk) => {
    if (!(await ask({ msg: '确认取消该预约吗？' }))) return
    const outcome = await changeRecord({
      send: () => cancelTalk(id),
      isDone: async () => (await readTalk(id))?.status === '4',
      done: '已取消',
      failed: '取消失败，请稍后重试',
      unclear: '没有收到回复，请稍后查看预约是否已取消',
    })
    // Comes before going back: the list's listener sets its row to '4' and empties
    // `wardenReserveId`, so the list need not read the talk again when it is shown.
    if (outcome === 'done') events.emit('talkCancelled', id)
    // Where the line is down, a second failure would only cover what has just been said.
    if (outcome !== 'unclear') await goOn(outcome === 'done' ? goBack : loaded.retry)
  })

  const buttonFor = (talk?: Talk): ResultButton | undefined =>
    talk?.status === '0'
      ? { text: '取消预约', isSoft: true, disabled: busy.value, tap: () => cancel(talk) }
      : undefined

  return { loaded, buttonFor }
}
