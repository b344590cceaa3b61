import { askAccepted, endpointTable } from '@/core/server'
import { useAction } from '@/core/use'
import { ask, useRecordChange } from '@/ui'
import { forgetOrder } from '../payment'
import { renewTerms } from '../service'
import { listedOrder, type MessageOrder } from './messageOrder'

interface Question {
  title?: string
  msg: string
}

const changes = {
  cancel: { word: '取消', isDone: (order?: MessageOrder) => order?.payStatus === '7' },
  remove: { word: '删除', isDone: (order?: MessageOrder) => !order },
}

/** What the service gets with the order's id. The list and an order's own page write it differently. */
type Fields = Record<keyof typeof changes, (order: MessageOrder) => object>

/**
 * Cancels and deletes an order, once people have said yes to the page's question. It answers what has become of that
 * when the page is to look again.
 */
export function useOrderChanges(questionFor: (word: string) => Question, fields: Fields) {
  const changeRecord = useRecordChange()

  const { run } = useAction(async (name: keyof typeof changes, order: MessageOrder) => {
    const { word, isDone } = changes[name]
    const { messageId } = order
    if (!(await ask({ ...questionFor(word), successLabel: '确定' }))) return undefined
    const outcome = await changeRecord({
      send: () => askAccepted(endpointTable.reqCancelOrDel, { messageId, ...fields[name](order) }),
      isDone: async () => isDone(await listedOrder(messageId)),
      done: `${word}成功`,
      failed: `${word}失败，请重试`,
      unclear: `没有收到回复，请稍后查看订单是否已${word}`,
    })
    if (outcome === 'done') {
      forgetOrder(messageId)
      // An unpaid message counts against the month, a cancelled one does not.
      if (name === 'cancel') renewTerms()
    }
    // Where the line is down, looking again would only cover with a second failure what has just been said.
    return outcome === 'unclear' ? undefined : outcome
  })

  return {
    cancel: (order: MessageOrder) => run('cancel', order),
    remove: (order: MessageOrder) => run('remove', order),
  }
}
