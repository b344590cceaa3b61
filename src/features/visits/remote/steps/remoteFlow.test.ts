/*
 * Checks how `remoteFlow.findDays` reads a unit's answers: which statuses let the days through,
 * and which words a refusal ends in.
 */
import { expect, it, vi } from 'vitest'
import { http3, messageOf } from '@/core/server'
import type { Meeting } from './meetingFlow'
import { remoteFlow } from './remoteFlow'

// Only `http3` is replaced. `messageOf` and the reading of statuses stay real, since they are part
// of what is checked.
vi.mock('@/core/server', async (original) => ({ ...(await original<object>()), http3: vi.fn() }))

const meeting = { server: 'https://unit.example/', place: {}, inmate: {} } as Meeting
const result = { result: [{ year: '2025-03-07', status: '1', timeList: [] }] }

// The undefined status stands for a reply without one, which has to count as a yes.
it.each([1, '1', true, 'true', undefined])(
  'offers the days of a unit that answers with the status %j',
  async (status) => {
    vi.mocked(http3).mockResolvedValue({ code: 200, status, result } as never)
    expect(await remoteFlow.findDays(meeting)).toMatchObject([{ date: '2025-03-07' }])
  },
)

const reason = '本月会见已约满'
const usual = '获取会见时间失败'
// A specific reason wins wherever it stands, in `message` or in `info`. Words that merely name
// success or failure explain nothing, so the third row falls back to `usual`. Had the days been
// returned after all, `told` would be a list and the comparison would fail.
it.each([
  [{ status: 1, result: { info: reason } }, reason],
  [{ status: 2, message: reason, result: null }, reason],
  [{ status: 2, message: '操作成功', result }, usual],
  [{ status: 'false', message: reason }, reason],
  [{ status: 'false', message: '操作失败', result: { info: reason } }, reason],
  [{ status: '0', result: null }, usual],
])('says why a unit that answers %j offers no days: %s', async (reply, words) => {
  vi.mocked(http3).mockResolvedValue({ code: 200, ...reply } as never)
  const told = await remoteFlow.findDays(meeting).catch((failure) => messageOf(failure, usual))
  expect(told).toBe(words)
})

// An unreachable unit must reject, since an empty list would read as a unit that is fully booked.
it('takes a unit that cannot be reached for none without days', async () => {
  vi.mocked(http3).mockRejectedValue({ errMsg: 'no connection' })
  await expect(remoteFlow.findDays(meeting)).rejects.toBeDefined()
})
