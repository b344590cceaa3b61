import { expect, it, vi } from 'vitest'
import { learnServerTime, serverMonth, serverNow, serverToday } from './clock'

it('follows the server, whatever the phone takes for the time, and however long a reply was on its way', () => {
  const noon = Date.parse('2025-03-05T12:00:00Z')
  const anHour = 3_600_000
  vi.useFakeTimers({ now: noon + anHour })
  const reply = () => learnServerTime(new Date(noon).toUTCString(), noon + anHour)
  reply()
  expect(Math.abs(serverNow() - noon)).toBeLessThanOrEqual(1000)

  vi.advanceTimersByTime(600_000)
  reply()
  expect(Math.abs(serverNow() - noon - 600_000)).toBeLessThanOrEqual(1000)
  vi.useRealTimers()
})

it('tells the day and the month as the server files them, in China, also on a phone that is a day ahead', () => {
  const evening = Date.parse('2025-02-28T20:00:00Z')
  const onPhone = evening + 24 * 3_600_000
  vi.useFakeTimers({ now: onPhone })
  learnServerTime(new Date(evening).toUTCString(), onPhone)
  expect([serverToday(), serverMonth()]).toEqual(['2025-03-01', '2025-03'])
  vi.useRealTimers()
})
