import { goBack, onLoad, replacePage, useGoOn } from '@/core/pages'
import { askCalendar, endpointTable } from '@/core/server'
import { useRecord } from '@/core/use'
import { type EventId, type NotePadEntry, removeEvent } from '@/features/days/phoneEvents'
import { useRecordChange } from '@/ui'
import { dayOf, deleteNote, notesOn } from './notes'

/** Its reminders are texts. */
interface ShownNote extends NotePadEntry, EventId {
  id: string
  startWeek: string
  startHoursAndMinute: string
  endWeek: string
  endHoursAndMinute: string
}

export function useNoteDetail() {
  const note = useRecord((id?: string) => askCalendar<ShownNote>(endpointTable.noteDetail, { id }), {
    otherwise: '加载失败，请稍后重试',
  })
  onLoad(({ id }) => note.load(id))

  const edit = ({ id }: ShownNote) => replacePage('pages/assistant/addNewAss/addNewAss', { id })

  const change = useRecordChange()
  const goOn = useGoOn()
  async function remove(shown: ShownNote) {
    const outcome = await change({
      title: '删除中',
      send: () => deleteNote(shown.id),
      isDone: async () => !(await notesOn(dayOf(shown.startTime))).some(({ id }) => id === shown.id),
      done: '删除成功',
      failed: '删除失败，请稍后重试',
      unclear: '服务异常，请稍后重试',
    })
    if (outcome !== 'done') return
    await removeEvent(shown)
    await goOn(goBack)
  }

  return { note, edit, remove }
}
