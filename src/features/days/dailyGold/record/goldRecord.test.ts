/*
 * Checks how `sendForGold` settles a sending whose answer is lost: by looking for its gold in the
 * record. The faked record is keyed by month, and the clock starts ten seconds before a new month.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { store } from '@/core/store'
import { type GoldRecord, sendForGold } from './goldRecord'

/**
 * `vi.mock` is lifted above the other statements, so the record it uses has to be hoisted too.
 */
const record = vi.hoisted(() => ({}) as Record<string, Pick<GoldRecord, 'id' | 'gold'>[]>)
vi.mock('../activity', () => ({
  askGold: async (_: string, { dateTime }: { dateTime: string }) => record[dateTime],
}))

beforeEach(() => {
  vi.useFakeTimers({ now: Date.parse('2026-12-31T23:59:50+08:00') })
  store.familyinfo = { id: 'family-1' }
  localStorage.clear()
  // Today's sign-in has earned as much.
  Object.assign(record, { '2026年12月': [{ id: 'sign-in', gold: 20 }], '2027年01月': null })
})
afterEach(() => void vi.useRealTimers())

it.each<[string, string, object[], string]>([
  [
    'has arrived',
    '2026年12月',
    [
      { id: 'reward', gold: 20 },
      { id: 'sign-in', gold: 20 },
    ],
    'made',
  ],
  ['is filed in the next month', '2027年01月', [{ id: 'reward', gold: 20 }], 'made'],
  ['never arrived', '2027年01月', [{ id: 'another', gold: 5 }], 'lost'],
])('a reward whose answer is lost and that %s is known for what it is', async (_, month, rows, is) => {
  // The rows are filed before the throw, as when the server did the work but its answer got lost.
  const sending = sendForGold('reward', async () => {
    Object.assign(record, { [month]: rows })
    throw { errMsg: 'no connection' }
  })
  const course = sending.submit({ gold: 20 })
  // Awaiting `course` first would hang, since the faked clock moves only here. The minute carries
  // it past midnight into January.
  await vi.advanceTimersByTimeAsync(60_000)
  expect((await course)?.is).toBe(is)
})
