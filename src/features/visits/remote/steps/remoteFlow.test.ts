import { expect, it, vi } from 'vitest'
import { http3 } from '@/core/server'
import type { Meeting } from './meetingFlow'
import { remoteFlow } from './remoteFlow'

vi.mock('@/core/server', async (original) => ({ ...(await original<object>()), http3: vi.fn() }))

it.each([1, '1', undefined])('offers the days of a unit that answers with the status %j', async (status) => {
  const result = { result: [{ year: '2025-03-07', status: '1', timeList: [] }] }
  vi.mocked(http3).mockResolvedValue({ code: 200, status, result } as never)
  const meeting = { server: 'https://unit.example/', place: {}, inmate: {} } as Meeting
  expect(await remoteFlow.findDays(meeting)).toMatchObject([{ date: '2025-03-07' }])
})
