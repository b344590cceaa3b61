import { expect, test, vi } from 'vitest'
import { type AppointmentRecord, api } from '@/core/server'
import { allBookings } from './onSiteBookings'
import { arranged } from './useOnSiteDetail'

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
  expect(await allBookings('meeting')).toEqual([])
})
