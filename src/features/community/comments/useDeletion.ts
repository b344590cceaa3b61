import { allRows, type ListPage } from '@/core/use'
import { ask, useRecordChange } from '@/ui'
import type { Comment } from './comments'

interface Service {
  question: Parameters<typeof ask>[0]
  send(commentId: string): Promise<unknown>
  /** A page of the list in which the comment stands. */
  find(page: number): Promise<ListPage<Pick<Comment, 'commentId'>>>
  /** Said of a refusal without words. */
  failed: string
}

/** Deletes one of the family's own comments, once they have said so; `onDeleted` shows what is left. */
export function useDeletion({ question, send, find, failed }: Service, onDeleted: () => unknown) {
  const change = useRecordChange()

  return async ({ commentId }: Pick<Comment, 'commentId'>) => {
    if (!(await ask(question))) return
    const outcome = await change({
      send: () => send(commentId),
      isDone: async () => !(await allRows(find)).some((one) => one?.commentId === commentId),
      done: '删除成功',
      failed,
      unclear: '没有收到回应，评论可能还没有删除',
    })
    if (outcome === 'done') await onDeleted()
  }
}
