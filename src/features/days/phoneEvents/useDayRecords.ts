import { useRecordChange } from '@/ui'
import { dropDoubt, expectChange, followChange, inTurn, settle } from './inStep'
import { findIfAny, type KindName, type RecordKind, recordKinds } from './kinds'
import { deleteEventsOf } from './ownEvents'

/** Changes and deletes countdown days or notes, tells what came of it, and has the phone's events follow. */
export function useDayRecords<Kind extends KindName>(kind: Kind) {
  const change = useRecordChange()
  const { find, save, remove, said } = recordKinds[kind] as RecordKind

  function endExpecting(id: string, outcome: string) {
    if (outcome === 'unclear') void settle()
    else dropDoubt(id)
  }

  async function saveChange(record: Awaited<ReturnType<(typeof recordKinds)[Kind]['find']>>) {
    expectChange(kind, record.id)
    const outcome = await change({
      title: '修改中',
      send: () => inTurn(() => save(record)),
      isDone: async () => JSON.stringify(said(await find(record.id))) === JSON.stringify(said(record)),
      done: '修改成功',
      failed: '修改失败，请稍后重试',
      unclear: '没有收到回复，请稍后查看是否已修改',
    })
    if (outcome === 'done') void followChange(kind, record.id)
    else endExpecting(record.id, outcome)
    return outcome
  }

  async function deleteRecord({ id }: { id: string }) {
    expectChange(kind, id)
    const outcome = await change({
      title: '删除中',
      send: () => inTurn(() => remove(id)),
      isDone: async () => !(await findIfAny(kind, id)),
      done: '删除成功',
      failed: '删除失败，请稍后重试',
      unclear: '没有收到回复，请稍后查看是否已删除',
    })
    if (outcome === 'done') await deleteEventsOf(kind, id)
    endExpecting(id, outcome)
    return outcome
  }

  return { saveChange, deleteRecord }
}
