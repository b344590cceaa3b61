import { showToast, whileLoading } from '@/core/notices'
import { onLoad } from '@/core/pages'
import { askServer, endpointTable, type Failure, isRefusal, messageOf, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction, useRecord } from '@/core/use'
import { getMyLevel } from './level'

const underReview = 3

export function useUpgrade() {
  const level = useRecord(getMyLevel)
  onLoad(() => level.load())

  const { run: apply } = useAction(async () => {
    const wish = { userId: store.familyinfo.id, levelId: level.record.value?.nextLevel?.id, applySource: '1' }
    const reply: Failure = await whileLoading(() =>
      askServer(endpointTable.tmCommissionPartnerApply, wish),
    ).catch((failure) => failure)
    // The level tells of an application whose answer was lost.
    await level.load()
    if (reply.status === 1 || level.record.value?.levelUpCondition === underReview) showToast('申请成功')
    else tellFailure(reply, isRefusal(reply) ? messageOf(reply.result, '申请失败') : '网络连接失败')
  })

  return { level, apply }
}
