import { serverDay } from '@/core/format'
import { newAmong, sendOnce } from '@/core/sending'
import { rowsOf, serverNow } from '@/core/server'
import { askGold } from '../activity'
import { endpoints } from '../endpoints'

export interface GoldRecord {
  id: string
  operateName: string
  drawTime: string
  /** Below 0 when it was spent. */
  gold: number
}

/** "2026-12" as the service names it. */
export const monthName = (month: string) => month.replace('-', '年').concat('月')

export const goldRecordOf = async (month: string) =>
  rowsOf(await askGold<GoldRecord[]>(endpoints.goldRecord, { dateTime: monthName(month) }))

interface GoldWish {
  /** As the record will have it. */
  gold: number
  /** When it was sent, if it was. */
  at?: number
}

/** Right at midnight nobody knows in which month a movement is filed. */
async function movementsLike({ gold, at = serverNow() }: GoldWish) {
  const months = new Set([at, at + 3 * 60_000].map((time) => serverDay(time).slice(0, 7)))
  const found = await Promise.all([...months].map(goldRecordOf))
  return found.flat().filter((one) => one.gold === gold)
}

/** Sends once what earns or costs gold: when no answer comes, the record tells whether it was done. */
export const sendForGold = <Wish extends GoldWish>(name: string, send: (wish: Wish) => Promise<unknown>) =>
  sendOnce({
    name,
    async send(wish: Wish): Promise<Partial<GoldRecord>> {
      await send(wish)
      return {}
    },
    ...newAmong<Wish, Partial<GoldRecord>>({ alike: movementsLike, idOf: ({ id }) => id }),
  })
