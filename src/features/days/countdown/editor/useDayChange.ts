import { recordKinds, renewEvent, type SavedDay } from '@/features/days/phoneEvents'
import { useRecordChange } from '@/ui'

const { find, save } = recordKinds.day

/** What tells whether a change has arrived. */
const standing = (day: SavedDay) =>
  JSON.stringify([
    day.title,
    day.targetTime,
    day.isSolar,
    day.repetition,
    day.stick,
    day.alarmClock,
    day.reminderDate,
    day.coverUrl,
    day.massage,
    day.commutation.map(({ reduceDay }) => Number(reduceDay)),
  ])

/** Saves a changed day, tells what came of it, and has the phone's event follow. */
export function useDayChange() {
  const change = useRecordChange()
  return async (day: SavedDay) => {
    const outcome = await change({
      send: () => save(day),
      isDone: async () => standing(await find(day.id)) === standing(day),
      done: '修改成功',
      failed: '修改失败，请稍后重试',
      unclear: '没有收到回复，请稍后查看是否已修改',
    })
    if (outcome !== 'refused') void renewEvent('day', day.id)
    return outcome
  }
}
