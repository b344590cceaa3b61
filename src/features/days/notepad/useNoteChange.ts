import { type NotePadEntry, recordKinds, renewEvent } from '@/features/days/phoneEvents'
import { useRecordChange } from '@/ui'

const { find, save } = recordKinds.note

/** Saves a changed note, tells what came of it, and has the phone's event follow. */
export function useNoteChange() {
  const change = useRecordChange()
  return async (note: NotePadEntry & { id: string }) => {
    const outcome = await change({
      title: '修改中',
      send: () => save(note),
      async isDone() {
        const found = await find(note.id)
        return JSON.stringify({ ...found, ...note }) === JSON.stringify(found)
      },
      done: '修改成功',
      failed: '修改失败，请稍后重试',
      unclear: '服务异常，请稍后重试',
    })
    if (outcome !== 'refused') void renewEvent('note', note.id)
    return outcome
  }
}
