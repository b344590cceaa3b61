/*
 * Runs the sign-in page: each showing counts the gold, and loads the day unless `signedOn` already
 * holds the server's today. Loading the day signs in first, then fetches the list and announces a
 * fresh sign-in through `news`. Claims report through the same `news` and recount the gold, and
 * the reminder switch reads the shared `gold`.
 */
import { shallowRef } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { onLoad, onReachBottom, onShow } from '@/core/pages'
import { serverToday, tellFailure } from '@/core/server'
import { latestOnly, useAction, usePagedList, useRecord } from '@/core/use'
import type { GoldNews } from '../goldNews'
import { productPage } from '../goods/products'
import {
  findGold,
  findSignList,
  type GoldQuantity,
  isSigned,
  type LongSignRule,
  type SignList,
  signIn,
} from './signing'
import { useClaim } from './useClaim'
import { useReminder } from './useReminder'

/** Coming is enough: the page signs in by itself, once for each day on which it is seen. */
export function useDailyGold(activityId: string) {
  const news = shallowRef<GoldNews>()
  const tell = (told: GoldNews) => {
    news.value = told
  }
  const gold = shallowRef<GoldQuantity>()
  // Counts can overlap, since showing the page, signing in and claiming each start one.
  const findOwn = latestOnly(findGold, (found) => {
    gold.value = found
  })
  const countGold = () => findOwn().catch((failure) => tellFailure(failure, '请求失败', { givesWay: true }))
  const products = usePagedList((pageNo) => productPage(activityId, pageNo))
  onLoad(products.refresh)
  onReachBottom(products.more)

  // The server's date of the last sign-in that was confirmed; empty until then, so the first
  // showing loads the day.
  let signedOn = ''
  const day = useRecord(
    async () => {
      // Taken before the request, so a sign-in begun just before midnight counts for the old day
      // and the next showing signs in again.
      const today = serverToday()
      // Without it the days are shown all the same, with a button to try again.
      const sign = await signIn(activityId).catch((failure) => void tellFailure(failure, '请求失败'))
      // Status 2 means that this request earned nothing. Any other outcome, even a failed one, may
      // have changed the gold.
      if (sign?.signStatus !== 2) void countGold()
      // Asked for after signing in, so that today is among the signed days that `tellSigned`
      // counts.
      const list = await findSignList(activityId)
      // Set only once the list has come: if the list fails, the next showing tries the whole load
      // again.
      if (isSigned(sign)) signedOn = today
      if (sign?.signStatus === 1) tellSigned(list)
      return { ...list, sign }
    },
    { otherwise: '请求失败' },
  )

  function tellSigned({ activitySigns }: SignList) {
    // With three of the seven days signed the news says 3 and shows the gold of the third, so the
    // list has to be in order of days.
    const signed = activitySigns.filter(({ isDraw }) => isDraw === 'Y')
    if (!signed.length) return
    tell({
      title: '签到成功',
      text: `恭喜你已经连续签到${signed.length}天`,
      gold: signed[signed.length - 1]!.gold,
      note: '签到领奖励，金币兑好礼',
    })
  }

  async function come() {
    void countGold()
    if (signedOn !== serverToday()) await day.load()
  }
  onShow(come)
  // Unlike `come`, this loads the day even if today is already signed.
  async function loadAnew() {
    void countGold()
    await day.retry()
  }
  const { run: signAgain } = useAction(async () => {
    // The page may have stayed open past midnight.
    if (signedOn === serverToday()) showToast('已签，明天再来')
    else await whileLoading(come)
  })

  const { claim, claiming } = useClaim(activityId, { tell, renew: countGold })
  /** Without an answer to the sign-in only the server knows. */
  function isEarned({ id }: LongSignRule) {
    const sign = day.record.value?.sign
    // Without a `sign` the claim goes through and the server decides; with one, missing `longIds`
    // mean that nothing is earned.
    return !sign || Boolean(sign.longIds?.includes(id))
  }
  const claimReward = (rule: LongSignRule) => (isEarned(rule) ? claim(rule) : showToast('连续签到天数不足'))

  return {
    ...useReminder(gold),
    news,
    gold,
    day: { ...day, retry: loadAnew },
    signAgain,
    isEarned,
    claimReward,
    claiming,
    products,
    // Leaves the day alone, so it does not sign in again.
    renew: () => Promise.all([countGold(), products.renew()]),
  }
}
