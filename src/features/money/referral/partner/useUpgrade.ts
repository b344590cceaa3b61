import { showToast, whileLoading } from '@/core/notices'
import { onLoad } from '@/core/pages'
import { askAccepted, endpointTable, type Failure, isRefusal, messageOf, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction, useRecord } from '@/core/use'
import { getMyLevel } from './level'

const underReview = 3

export function useUpgrade() {
  const level = useRecord(getMyLevel)
  onLoad(() => level.load())

  const { run: apply } = useAction(async () => {
    const wish = { userId: store.familyinfo.id, levelId: level.record.value?.nextLevel?.id, applySource: '1' }
    const failure = await whileLoading(() => askAccepted(endpointTable.tmCommissionPartnerApply, wish)).then(
      () => undefined,
      (reason: Failure) => reason,
    )
    // The level tells of an application whose answer was lost.
    await level.load()
    if (!failure || level.record.value?.levelUpCondition === underReview) showToast('申请成功')
    else tellFailure(failure, isRefusal(failure) ? messageOf(failure.result, '申请失败') : '网络连接失败')
  })

  return { level, apply }
}
