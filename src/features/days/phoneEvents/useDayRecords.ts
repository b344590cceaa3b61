import { useGoOn } from '@/core/pages'
import { type Failure, isRefusal } from '@/core/server'
import { draftForFamily } from '@/core/store'
import { inform, useRecordChange } from '@/ui'
import { awaitCalendar, changeName, dropDoubt, expectChange, followChange, inTurn, settle } from './inStep'
import { findIfAny, type KindName, type RecordKind, recordKinds, sayTheSame } from './kinds'
import { type Merge, mergeChanges } from './mergeChanges'
import { deleteEventsOf, type NamedRecord } from './ownEvents'
import { tellClosed } from './phoneCalendar'

const unread: Failure = { status: 0, message: '没有收到回复，还没有修改，请稍后重试' }
const gone: Failure = { status: 0, message: '已经被删除，您可以重新添加' }

/** Changes and deletes countdown days or notes, tells what came of it, and has the phone's events follow. */
export function useDayRecords<Kind extends KindName>(kind: Kind) {
  type Saved = Awaited<ReturnType<(typeof recordKinds)[Kind]['find']>>
  const change = useRecordChange()
  const goOn = useGoOn()
  const { find, save, remove } = recordKinds[kind] as RecordKind

  /** What is not known to be saved: people may have left its page before an answer. */
  const unsaved = (id: string) => draftForFamily<{ changed: Saved; known: object[] }>(`unsaved.${kind}.${id}`)

  /**
   * For a form, a record that was just read: with what people have changed in it here and is lost, as long as it still
   * says what it said before.
   */
  function recallChange(record: Saved) {
    const kept = unsaved(record.id)
    const { changed, known } = kept.read() ?? { changed: record, known: [record] }
    if (sayTheSame(kind, changed, record) || !sayTheSame(kind, known[0]!, record)) {
      kept.remove()
      return { changed: record, known: [{ ...record }] }
    }
    void goOn(() => inform('上次的修改还没有保存，已经为您填好，请重新提交'))
    return { changed, known: [...known, { ...changed }] }
  }

  async function carryOut(
    what: '修改' | '删除',
    { id, title }: NamedRecord,
    { send, ...others }: Pick<Parameters<typeof change>[0], 'record' | 'send' | 'isDone'>,
  ) {
    expectChange(kind, id)
    const outcome = await change({
      ...others,
      name: title,
      title: `${what}中`,
      send: () => inTurn(send),
      done: `${what}成功`,
      failed: `${what}失败，请稍后重试`,
      unclear: `没有收到回复，请稍后查看是否已${what}`,
    })
    // It may be gone: deleted on the family's other phone.
    if (outcome === 'refused') void followChange(kind, id)
    if (outcome === 'unclear') void settle()
    return outcome
  }

  /**
   * Saves what was changed here, and nothing else: the family's other phone may have changed the record since. Answers
   * it as it then stands, or nothing when people have to try again. One that was deleted meanwhile comes without its
   * `id`, to be added anew. `known` holds the record as it was read, and takes up what people wanted since: it may arrive late.
   */
  async function saveRecord(changed: Saved, known: object[]) {
    const { id, title } = changed
    const kept = unsaved(id)
    kept.write({ changed, known })
    const found: { isGone?: boolean; merge?: Merge<Saved> } = {}
    const outcome = await carryOut('修改', changed, {
      record: changeName(kind, id),
      async send() {
        const now = (await findIfAny(kind, id).catch((failure) => {
          throw isRefusal(failure) ? failure : unread
        })) as Saved | undefined
        found.isGone = !now
        if (!now) throw gone
        found.merge = mergeChanges(kind, { now, changed, known })
        known.push({ ...changed })
        await save(found.merge.merged)
      },
      isDone: async () => Boolean(found.merge && sayTheSame(kind, await find(id), found.merge.merged)),
    })
    const { isGone, merge } = found
    // People may have come back and changed it once more.
    const isLast = sayTheSame(kind, kept.read()?.changed ?? {}, changed)
    if (isLast && (isGone || outcome === 'done')) kept.remove()
    if (isGone) return { ...changed, id: undefined, calendarId: undefined, iosCalendarId: undefined }
    if (outcome !== 'done' || !merge) return undefined
    void followChange(kind, id)
    if (merge.hasBoth) await inform(`“${title}”在别处也改过，两边写的文字都保存了，在最下面一栏`)
    return merge.merged
  }

  async function deleteRecord(record: NamedRecord) {
    const { id } = record
    const outcome = await carryOut('删除', record, {
      send: () => remove(id),
      isDone: async () => !(await findIfAny(kind, id)),
    })
    if (outcome !== 'done') return false
    unsaved(id).remove()
    const isRinging = await deleteEventsOf(kind, id)
    dropDoubt(id)
    if (isRinging) {
      tellClosed('删除')
      void awaitCalendar(kind, id)
    }
    return true
  }

  return { recallChange, saveRecord, deleteRecord }
}
