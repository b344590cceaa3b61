import { shallowRef, watch } from 'vue'
import { showToast } from '@/core/notices'
import { onLoad, onReachBottom, onShow } from '@/core/pages'
import { serverToday, tellFailure } from '@/core/server'
import { useAction, usePagedList, useRecord } from '@/core/use'
import { useRecordChange, useSending } from '@/ui'
import type { GoldNews } from '../goldNews'
import { productPage } from '../goods/products'
import {
  claims,
  findGold,
  findSignList,
  type LongSignRule,
  type SignList,
  setReminder,
  signIn,
} from './signing'

/** Coming is enough: the page signs in by itself, once for each day on which it is seen. */
export function useDailyGold(activityId: string) {
  const news = shallowRef<GoldNews>()
  const gold = useRecord(findGold, { otherwise: '请求失败' })
  let signedOn = ''

  const day = useRecord(
    async () => {
      const today = serverToday()
      // What it says of the days is shown also when the sign-in fails, and a button then tries it again.
      const sign = await signIn(activityId).catch((failure) => tellFailure(failure, '请求失败'))
      const list = await findSignList(activityId)
      if (sign) signedOn = today
      if (sign?.signStatus === 1) tellSigned(list)
      return { ...list, sign }
    },
    { otherwise: '请求失败' },
  )

  function tellSigned({ activitySigns }: SignList) {
    void gold.load()
    const signed = activitySigns.filter(({ isDraw }) => isDraw === 'Y')
    if (!signed.length) return
    news.value = {
      title: '签到成功',
      text: `恭喜你已经连续签到${signed.length}天`,
      gold: signed[signed.length - 1]!.gold,
      note: '签到领奖励，金币兑好礼',
    }
  }

  onShow(() => {
    void gold.load()
    if (signedOn !== serverToday()) return day.load()
  })

  let reward = 0
  const { submit, ...claiming } = useSending(claims, {
    what: '领取',
    otherwise: '请求失败',
    describe: (_, sent) => `连续签到奖励领取成功，金币+${sent.gold}`,
    onMade() {
      news.value = {
        title: '领取成功',
        text: '恭喜获取额外奖励',
        gold: reward,
        note: '继续努力，赚金币！',
      }
      return gold.load()
    },
    onNotMade: gold.load,
  })
  function claim({ id: ruleId, gold }: LongSignRule) {
    if (!day.record.value?.sign?.longIds.includes(ruleId)) return showToast('连续签到天数不足')
    reward = gold
    return submit({ activityId, ruleId, gold })
  }

  // Each visit confirms it.
  watch(
    gold.record,
    (own) =>
      own?.signWarn === 'Y' &&
      setReminder('Y').catch((failure) => console.warn('The reminder was not renewed', failure)),
    { once: true },
  )

  const change = useRecordChange()
  const { run: remind, busy: isSettingReminder } = useAction(async (isWanted: boolean) => {
    const signWarn = isWanted ? 'Y' : 'N'
    const outcome = await change({
      send: () => setReminder(signWarn),
      isDone: async () => (await findGold()).signWarn === signWarn,
      done: isWanted ? '开启签到提醒' : '关闭签到提醒',
      failed: '请求失败',
      unclear: '网络连接失败，签到提醒可能没有改好',
    })
    if (outcome === 'done') gold.record.value = { ...gold.record.value!, signWarn }
  })

  const products = usePagedList((pageNo) => productPage(activityId, pageNo))
  onLoad(products.refresh)
  onReachBottom(products.more)
  const renew = () => Promise.all([gold.load(), products.renew()])

  return { news, gold, day, claim, claiming, remind, isSettingReminder, products, renew }
}
