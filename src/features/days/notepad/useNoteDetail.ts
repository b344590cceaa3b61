import { goBack, onLoad, replacePage, useGoOn } from '@/core/pages'
import { endpointTable, rowsOf } from '@/core/server'
import { useRecord } from '@/core/use'
import {
  askRecord,
  catchUp,
  type EventId,
  type NotePadEntry,
  useDayRecords,
} from '@/features/days/phoneEvents'

/** Its reminders are texts. */
interface ShownNote extends NotePadEntry, EventId {
  id: string
  startWeek: string
  startHoursAndMinute: string
  endWeek: string
  endHoursAndMinute: string
}

async function findNote(id?: string): Promise<ShownNote> {
  const found = await askRecord<ShownNote>(endpointTable.noteDetail, id)
  const note = { ...found, reminder: rowsOf(found.reminder) }
  void catchUp('note', [note])
  return note
}

export function useNoteDetail() {
  const note = useRecord(findNote, { otherwise: '加载失败，请稍后重试' })
  onLoad(({ id }) => note.load(id))

  const edit = ({ id }: ShownNote) => replacePage('pages/assistant/addNewAss/addNewAss', { id })

  const { deleteRecord } = useDayRecords('note')
  const goOn = useGoOn()
  async function remove(shown: ShownNote) {
    if (await deleteRecord(shown)) await goOn(goBack)
  }

  return { note, edit, remove }
}
