import { useRecordChange } from '@/ui'
import { dropDoubt, expectChange, followChange, inTurn, settle } from './inStep'
import { findIfAny, type KindName, type RecordKind, recordKinds } from './kinds'
import { deleteEventsOf, fingerprint } from './ownEvents'

interface NamedRecord {
  id: string
  title: string
}

/** Changes and deletes countdown days or notes, and has the phone's events follow. Both tell and answer if it is done. */
export function useDayRecords<Kind extends KindName>(kind: Kind) {
  const change = useRecordChange()
  const { find, save, remove, contentOf } = recordKinds[kind] as RecordKind

  async function carryOut(
    what: '修改' | '删除',
    { id, title }: NamedRecord,
    send: () => Promise<unknown>,
    isDone: () => Promise<boolean>,
  ) {
    expectChange(kind, id)
    const outcome = await change({
      name: title,
      title: `${what}中`,
      send: () => inTurn(send),
      isDone,
      done: `${what}成功`,
      failed: `${what}失败，请稍后重试`,
      unclear: `没有收到回复，请稍后查看是否已${what}`,
    })
    // It may be gone: deleted on the family's other phone.
    if (outcome === 'refused') void followChange(kind, id)
    if (outcome === 'unclear') void settle()
    return outcome === 'done'
  }

  async function saveRecord(record: Awaited<ReturnType<(typeof recordKinds)[Kind]['find']>>) {
    const { id } = record
    const isSaved = await carryOut(
      '修改',
      record,
      () => save(record),
      async () => fingerprint(contentOf(await find(id))) === fingerprint(contentOf(record)),
    )
    if (isSaved) void followChange(kind, id)
    return isSaved
  }

  async function deleteRecord(record: NamedRecord) {
    const { id } = record
    const isDeleted = await carryOut(
      '删除',
      record,
      () => remove(id),
      async () => !(await findIfAny(kind, id)),
    )
    if (!isDeleted) return false
    await deleteEventsOf(kind, id)
    dropDoubt(id)
    return true
  }

  return { saveRecord, deleteRecord }
}
