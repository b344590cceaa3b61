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

/** With this code the service refuses once it has begun to print. */
const begun = 200

interface OrderChange {
  what: '信件' | '明信片'
  send(): Promise<unknown>
  /** Whether the service has it as it was sent. */
  isDone(): Promise<boolean>
  /** From a change that comes too late. */
  leave(): unknown
}

/** Sends anew what is printed for an order, and tells what came of it. */
export function useOrderChange() {
  const goOn = useGoOn()
  const changeRecord = useRecordChange()

  return async ({ what, send, isDone, leave }: OrderChange) => {
    const msg = `抱歉，系统检测到当前${what}已进入制作中， 不能再修改${what}内容了~`
    const explain = async () => (await ask({ msg, cancelLabel: null, successLabel: '返回上一页' })) && leave()
    const outcome = await changeRecord({
      send,
      isDone,
      title: '提交中...',
      done: '提交成功',
      failed: '提交失败，请重试',
      unclear: `没有收到回复，请稍后查看${what}是否已修改`,
      onRefused(failure) {
        const isTooLate = (failure as Failure).code === begun
        if (isTooLate) void goOn(explain)
        return isTooLate
      },
    })
    if (outcome === 'done') events.emit('postOrderChanged')
    return outcome
  }
}
