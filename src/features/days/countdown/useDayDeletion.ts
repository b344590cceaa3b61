import { useDayRecords } from '@/features/days/phoneEvents'
import { ask } from '@/ui'

/** Asks, deletes the day, and answers whether it is gone. */
export function useDayDeletion() {
  const { deleteRecord } = useDayRecords('day')
  return async (day: Parameters<typeof deleteRecord>[0]) =>
    (await ask({ msg: '确认删除吗？', successLabel: '确定' })) && (await deleteRecord(day))
}
