import { showToast, whileLoading } from '@/core/notices'
import { onPullDownRefresh, onShow } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { type MessageKind, openMessageHome, refreshDefaultUnit } from '../../service'
import { type Answers, isInUse, passObstacles } from '../obstacles'
import { type AskFor, useEntrance } from '../useEntrance'

/** The ways from the app's home into the service, and why one of them is closed. */
export function useCard(askFor: AskFor) {
  const enter = useEntrance(askFor)

  const offerPlans = async (msg: string, successLabel: string, { plans }: MessageKind) => {
    if (await askFor({ msg, successLabel })) await openMessageHome(plans)
  }
  const answers: Answers = {
    closed: () => showToast('当前单位暂未开通该服务'),
    lacksPlan: (kind) =>
      offerPlans(`您暂未开通Sorvenda(Lumakett)发${kind.title}服务，\n请前往开通`, '前往开通', kind),
    planEnded: (kind) =>
      offerPlans(`您的Sorvenda(Lumakett)发${kind.title}服务已过期，\n请重新购买`, '前往续费', kind),
    usedUp: () => showToast('本月可发送次数已用完'),
  }

  function refresh() {
    if (store.familyinfo.id) refreshDefaultUnit().catch((failure) => tellFailure(failure, '网络连接错误'))
  }
  onShow(refresh)
  onPullDownRefresh(refresh)

  return {
    open: () => enter(() => openMessageHome('0')),
    write: (kind: MessageKind) =>
      enter(async ({ tag }) => {
        // The money for a plan may have arrived since its terms were read.
        const terms = isInUse(tag, kind) ? tag : (await whileLoading(refreshDefaultUnit)).tag
        return passObstacles(terms, kind, answers)
      }),
  }
}
