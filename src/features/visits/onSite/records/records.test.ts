/*
 * Checks how stored photos are read and which bookings are looked through for a given time, with
 * the server's list call replaced by a spy.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { type AppointmentRecord, api } from '@/core/server'
import { bookingsFor } from './onSiteBookings'
import { arranged } from './useOnSiteDetail'

afterEach(() => void vi.useRealTimers())

// Companions without a readable photo are dropped altogether, so undefined here means that there
// is no first companion, not one with an empty list.
test.each([
  ['["a","b"]', ['a', 'b']],
  ['[null,"a"]', ['a']],
  ['null', undefined],
  ['"a.jpg"', undefined],
  ['a.jpg', undefined],
  [null, undefined],
])('shows a booking whose companion has the photos %s', (photo, shown) => {
  const booking = { id: '1', followmanList: [{ name: '周婷', photo }] } as unknown as AppointmentRecord
  expect(arranged(booking).companions[0]?.photos).toEqual(shown)
})

test('a family without bookings may get no list at all', async () => {
  vi.spyOn(api.videomeeting, 'get_record_list').mockResolvedValue({
    status: 1,
    result: { data: null },
  } as never)
  expect(await bookingsFor('meeting', '2027-06-17 09:30')).toEqual([])
})

// The clock stands at 09:00. A visit at 09:30 cannot have expired, so state O is not asked for;
// one at 08:30 may have. The month without a leading zero must be understood too.
test.each([
  ['is still to come', '2027-6-17 09:30', false],
  ['has begun', '2027-06-17 08:30', true],
])('a visit that %s is looked for among the expired ones: %s %s', async (_, time, isAmongExpired) => {
  vi.setSystemTime('2027-06-17T09:00+08:00')
  const list = vi
    .spyOn(api.videomeeting, 'get_record_list')
    .mockResolvedValue({ status: 1, result: {} } as never)
  await bookingsFor('meeting', time)
  expect(list.mock.lastCall?.[0].statusList?.includes('O')).toBe(isAmongExpired)
})
