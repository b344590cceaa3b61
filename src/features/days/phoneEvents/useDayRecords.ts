import { useRecordChange } from '@/ui'
import { dropDoubt, isGone, noteDoubt } from './doubts'
import { type KindName, type RecordKind, recordKinds } from './kinds'
import { type EventId, removeEvent } from './phoneCalendar'
import { renewEvent } from './renewal'

/** Changes and deletes countdown days or notes, tells what came of it, and has the phone's events follow. */
export function useDayRecords<Kind extends KindName>(kind: Kind) {
  const change = useRecordChange()
  const { find, save, remove, said } = recordKinds[kind] as RecordKind

  async function saveChange(record: Awaited<ReturnType<(typeof recordKinds)[Kind]['find']>>) {
    noteDoubt(kind, record)
    const outcome = await change({
      title: '修改中',
      send: () => save(record),
      isDone: async () => JSON.stringify(said(await find(record.id))) === JSON.stringify(said(record)),
      done: '修改成功',
      failed: '修改失败，请稍后重试',
      unclear: '没有收到回复，请稍后查看是否已修改',
    })
    if (outcome !== 'refused') void renewEvent(kind, record.id)
    if (outcome !== 'unclear') dropDoubt(record.id)
    return outcome
  }

  async function deleteRecord(record: EventId & { id: string }) {
    noteDoubt(kind, record)
    const outcome = await change({
      title: '删除中',
      send: () => remove(record.id),
      isDone: () => isGone(kind, record.id),
      done: '删除成功',
      failed: '删除失败，请稍后重试',
      unclear: '没有收到回复，请稍后查看是否已删除',
    })
    if (outcome === 'done') await removeEvent(record)
    if (outcome !== 'unclear') dropDoubt(record.id)
    return outcome
  }

  return { saveChange, deleteRecord }
}
