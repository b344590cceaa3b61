import { computed } from 'vue'
import { showToast } from '@/core/notices'
import { onPullDownRefresh, onShow, openPage, useGoOn } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { ask } from '@/ui'
import { defaultUnit, knownUnit, messageKinds, refreshDefaultUnit } from '../../service'
import { type Answers, isInUse, offersOfPlans, openNotice, passObstacles } from '../obstacles'
import { useEntrance } from '../useEntrance'
import { areAllowed, waysToWrite } from '../waysToWrite'

const kind = messageKinds.video
const way = waysToWrite[kind.info]!
const usedUp = '尊敬的用户您好，您本月发送视频次数已用完'

const answers: Answers = {
  ...offersOfPlans(ask),
  // It tells that a plan has ended, and offers to cancel what nobody has paid.
  planEnded: openNotice,
  heldByUnpaid: openNotice,
  nothingLeft: () => showToast(usedUp),
}

/** From the list of videos right to the recorder, and what the default unit says about new ones. */
export function useNewVideo() {
  const goOn = useGoOn()
  // Nobody is to record a video that cannot be sent. Without an answer what was last known holds.
  const enter = useEntrance(ask, () => refreshDefaultUnit().catch(knownUnit))

  const isUsedUp = computed(() => {
    const terms = defaultUnit.value?.tag
    return Boolean(terms && isInUse(terms, kind) && !terms.video.lastCount)
  })
  const notice = computed(() => (isUsedUp.value ? usedUp : defaultUnit.value?.tag.video.intro || '暂无通知'))

  const refresh = () =>
    refreshDefaultUnit().catch((failure) => tellFailure(failure, undefined, { givesWay: true }))
  onShow(refresh)
  onPullDownRefresh(refresh)

  async function record() {
    if (await areAllowed(way.needs)) await goOn(() => openPage(way.route, way.query))
  }
  const begin = () => enter(({ tag }) => passObstacles(tag, kind, answers, record))

  return { isUsedUp, notice, begin }
}
