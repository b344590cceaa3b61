import { serverDay } from '@/core/format'
import { sendOnce } from '@/core/sending'
import { serverNow } from '@/core/server'
import { look } from '../activity'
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
  (await look<GoldRecord[] | null>(endpoints.goldRecord, { dateTime: monthName(month) })) ?? []

/** So much gold came or went about that moment. Right at midnight nobody knows in which month it is filed. */
async function movementsOf(gold: number, moment: number) {
  const months = new Set([moment, moment + 3 * 60_000].map((time) => serverDay(time).slice(0, 7)))
  const found = await Promise.all([...months].map(goldRecordOf))
  return found.flat().filter((one) => one.gold === gold)
}

interface GoldWish {
  /** As the record will have it. */
  gold: number
}

/** Sends once what earns or costs gold: when no answer comes, the record tells by a new entry that it was done. */
export const sendForGold = <Wish extends GoldWish>(name: string, send: (wish: Wish) => Promise<unknown>) =>
  sendOnce<Wish, Partial<GoldRecord>, { before: string[] }>({
    name,
    async send(wish) {
      await send(wish)
      return {}
    },
    noteBefore: async ({ gold }) => ({ before: (await movementsOf(gold, serverNow())).map(({ id }) => id) }),
    find: async ({ gold, at, before }) =>
      (await movementsOf(gold, at)).filter(({ id }) => !before.includes(id)),
    idOf: ({ id }) => id,
  })
