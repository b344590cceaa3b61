import type { EventId } from '@/features/days/phoneEvents'
import { ask, useRecordChange } from '@/ui'
import { clearDeleted, noteDeletion } from './deletedDays'
import { deleteDay, findDays } from './record'

/** Asks, deletes the day and then its event on the phone, and answers whether it is gone. */
export function useDayDeletion() {
  const change = useRecordChange()
  return async (day: EventId & { id: string }) => {
    if (!(await ask({ msg: '确认删除吗？', successLabel: '确定' }))) return false
    noteDeletion(day)
    const outcome = await change({
      send: () => deleteDay(day),
      isDone: async () => !(await findDays()).some(({ id }) => id === day.id),
      done: '删除成功',
      failed: '删除失败',
      unclear: '没有收到回复，请稍后查看是否已删除',
    })
    if (outcome === 'done') await clearDeleted((id) => id === day.id)
    return outcome === 'done'
  }
}
