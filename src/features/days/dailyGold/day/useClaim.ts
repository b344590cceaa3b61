import { useSending } from '@/ui'
import type { GoldNews } from '../goldNews'
import { claims, type LongSignRule } from './signing'

interface Outcome {
  tell(news: GoldNews): unknown
  /** What the family has may have changed. */
  renew(): unknown
}

/** Claims what many days in a row have earned, once. */
export function useClaim(activityId: string, { tell, renew }: Outcome) {
  const { submit, ...claiming } = useSending(claims, {
    what: '领取',
    check: '查看金币记录',
    otherwise: '请求失败',
    describe: (_, { gold }) => `连续签到奖励领取成功，金币+${gold}`,
    onMade(_, { gold }, isAnnounced) {
      if (!isAnnounced)
        tell({ title: '领取成功', text: '恭喜获取额外奖励', gold, note: '继续努力，赚金币！' })
      return renew()
    },
    onNotMade: renew,
  })

  return {
    claim: ({ id: ruleId, gold }: LongSignRule) => submit({ activityId, ruleId, gold }),
    claiming,
  }
}
