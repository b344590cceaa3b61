/*
 * Checks that a noted refusal doesn't run out by the device's clock alone.
 */
import { expect, it, vi } from 'vitest'
import { learnServerTime } from '@/core/server/clock'
import { store } from '@/core/store'
import { refusedVisits } from './refusedVisits'

it('judges only by the time of the server whether a refused visit may still be made', () => {
  vi.useFakeTimers()
  store.familyinfo = { id: 'family-1' }
  refusedVisits().add('李明 09:00')
  // An hour is well past the 30 minutes a refusal counts, yet it stays until the server's time is
  // known.
  vi.advanceTimersByTime(60 * 60_000)
  expect(refusedVisits().has('李明 09:00')).toBe(true)
  learnServerTime(new Date().toUTCString(), Date.now())
  expect(refusedVisits().has('李明 09:00')).toBe(false)
  vi.useRealTimers()
})
