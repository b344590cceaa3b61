import { events } from '@/core/events'
import { useGoOn } from '@/core/pages'
import type { Failure } from '@/core/server'
import { ask, useRecordChange } from '@/ui'

declare module '@/core/events' {
  interface AppEvents {
    /** Its contents or its address: people may have gone back before the answer, to a page that shows it as it was. */
    postOrderChanged: undefined
  }
}

interface OrderChange {
  /** The order's. */
  id: string
  what: '信件' | '明信片'
  send(): Promise<unknown>
  /** Whether the service has it as it was sent. */
  isDone(): Promise<boolean>
  /** From a letter that the service has begun to print: it then answers with another `status`, whatever that is. */
  leaveBegun?(): unknown
}

/** Sends anew what is printed for an order, and tells what came of it. */
export function useOrderChange() {
  const goOn = useGoOn()
  const changeRecord = useRecordChange()

  return async ({ id, what, send, isDone, leaveBegun }: OrderChange) => {
    const msg = '抱歉，系统检测到当前信件已进入制作中， 不能再修改信件内容了~'
    const explain = async () =>
      (await ask({ msg, cancelLabel: null, successLabel: '返回上一页' })) && leaveBegun?.()
    const outcome = await changeRecord({
      record: id,
      send,
      isDone,
      title: '提交中...',
      done: '提交成功',
      failed: '提交失败，请重试',
      unclear: `没有收到回复，请稍后查看${what}是否已修改`,
      onRefused(failure) {
        const isTooLate = leaveBegun !== undefined && (failure as Failure).http === undefined
        if (isTooLate) void goOn(explain)
        return isTooLate
      },
    })
    if (outcome === 'done') events.emit('postOrderChanged')
    return outcome
  }
}
