import { askServer, endpointTable, unrefused } from '@/core/server'
import { store } from '@/core/store'
import { allRows } from '@/core/use'
import { ask, useRecordChange } from '@/ui'
import { type Comment, findComments, type Place } from './comments'

/** Deletes one of the family's own comments, once they have said so; `onDeleted` shows what is left. */
export function useDeletion(place: () => Place, onDeleted: () => unknown) {
  const change = useRecordChange()

  return async ({ commentId }: Comment) => {
    if (!(await ask({ msg: '是否删除该评论?' }))) return
    const outcome = await change({
      async send() {
        const wish = { userId: store.familyinfo.id, commentId, limits: 'del' }
        unrefused(await askServer(endpointTable.deleteInformationComment, wish))
      },
      isDone: async () =>
        !(await allRows((page) => findComments(place(), page))).some((one) => one.commentId === commentId),
      done: '删除成功',
      failed: '连接超时，请稍后重试',
      unclear: '没有收到回应，评论可能还没有删除',
    })
    if (outcome === 'done') await onDeleted()
  }
}
