import { showToast, whileLoading } from '@/core/notices'
import { onPullDownRefresh, onShow } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { type MessageKind, openMessageHome, refreshDefaultUnit } from '../../service'
import { type Answers, isInUse, offersOfPlans, passObstacles } from '../obstacles'
import { type AskFor, useEntrance } from '../useEntrance'

/** The ways from the app's home into the service, and why one of them is closed. */
export function useCard(askFor: AskFor) {
  const enter = useEntrance(askFor)

  const answers: Answers = {
    ...offersOfPlans(askFor),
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
