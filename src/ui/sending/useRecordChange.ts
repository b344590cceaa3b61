import { whileSending } from '@/core/notices'
import { type Change, changeInTurn } from '@/core/sending'
import { isRefusal, messageOf } from '@/core/server'
import { store } from '@/core/store'
import { useTell } from '../dialog/useTell'

interface RecordChange extends Change {
  /** For people who have left its page: by then they may not know which record it was. */
  name?: string
  /** Said while it is on its way. */
  title?: string
  done: string
  /** Said of a refusal for which the server has no words. */
  failed: string
  unclear: string
  /** Answers true when it has told of the refusal itself. */
  onRefused?(failure: unknown): boolean
}

/** Cancels, deletes or changes a record, which does no harm when it is done twice, and tells what came of it. */
export function useRecordChange() {
  const tell = useTell()
  return async (change: RecordChange): Promise<'done' | 'refused' | 'unclear'> => {
    const family = store.familyinfo.id
    const failure = await whileSending(() => changeInTurn(change).catch((why) => why ?? {}), {
      title: change.title,
    })
    const is = !failure ? 'done' : isRefusal(failure) ? 'refused' : 'unclear'
    if (family !== store.familyinfo.id) return 'unclear'
    const about = change.name ? `“${change.name}”` : undefined
    if (is !== 'refused') tell(change[is], about)
    else if (!change.onRefused?.(failure)) tell(messageOf(failure, change.failed), about)
    return is
  }
}
