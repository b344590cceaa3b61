/*
 * Loads one refund by the id in the page's query and lets people withdraw it. The id is kept on
 * load, since sending the withdrawal and checking whether it has happened both need it later.
 */
import { goBack, onLoad, useGoOn } from '@/core/pages'
import { askAccepted, endpointTable } from '@/core/server'
import { useAction, useRecord } from '@/core/use'
import { ask, type ResultButton, useRecordChange } from '@/ui'
import { type Refund, readRefund, refundStage } from './refunds'

export function useRefundDetail() {
  const loaded = useRecord(async (id: string) => (id ? readRefund(id) : undefined))
  let id = ''
  onLoad(({ refundId = '' }) => {
    id = refundId
    return loaded.load(id)
  })

  const changeRecord = useRecordChange()
  const goOn = useGoOn()
  const { run: withdraw, busy } = useAction(async ({ remainTime = 0 }: Refund) => {
    const isSure = await ask({
      title: '确定撤销退款申请吗？',
      msg: `撤销后，剩余${remainTime}次申请退款机会`,
      cancelLabel: '我再想想',
      successLabel: '确认提交',
    })
    if (!isSure) return
    const outcome = await changeRecord({
      // The service asks for this type whatever the money was paid for.
      send: () => askAccepted(endpointTable.refundRecordCancle, { id, messageType: '3' }),
      isDone: async () => (await readRefund(id))?.status === 'CANCELED',
      done: '撤销退款成功',
      failed: '连接超时，请稍后重试',
      unclear: '没有收到回复，请稍后查看退款是否已撤销',
    })
    // A withdrawal that is done leaves the page, and one that failed loads the refund again. An
    // unclear one leaves the page as it is.
    if (outcome !== 'unclear') await goOn(outcome === 'done' ? goBack : loaded.retry)
  })

  // There is no button until a refund is loaded, nor for DENY, REFUNDED or an unknown status,
  // whose stages lack canBeWithdrawn.
  const buttonFor = (refund?: Refund | null): ResultButton | undefined =>
    refund && refundStage(refund).canBeWithdrawn
      ? { text: '撤销退款申请', isSoft: true, disabled: busy.value, tap: () => withdraw(refund) }
      : undefined

  return { loaded, buttonFor }
}
