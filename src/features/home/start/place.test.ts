import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { store } from '@/core/store'
import { device } from '@/platform/device'
import { addressAt, locate } from '@/platform/location'
import { keepPlace } from './place'

vi.mock('@/platform/location', () => ({ locate: vi.fn(), addressAt: vi.fn() }))
beforeAll(() => {
  device.platform = 'ios'
})
afterAll(() => {
  device.platform = 'android'
})

const street = { city: '广州市', district: '天河区', street: 'null', streetNum: '' }

test.each([
  ['广东省', '广东', '广东省广州市天河区'],
  ['北京市', '北京市', '北京市广州市天河区'],
  ['undefined', '', '广州市天河区'],
])('a phone in %s', async (province, kept, line) => {
  vi.mocked(locate).mockResolvedValue({ longitude: 113, latitude: 23 })
  vi.mocked(addressAt).mockResolvedValue({ province, ...street })
  await keepPlace()
  expect([store.thisLocation.address?.province, store.detailAddress]).toEqual([kept, line])
})

test.each([
  ['stays a few streets on', [{ longitude: 113.1, latitude: 23.1 }], '广东', '广州市'],
  ['goes in another province', [{ longitude: 113, latitude: 28 }], undefined, undefined],
  [
    'goes at the end of a long way with many stops',
    [23.4, 23.8, 24.2].map((latitude) => ({ longitude: 113, latitude })),
    undefined,
    undefined,
  ],
])('while the phone knows no new address, the old one %s', async (_, places, province, city) => {
  vi.mocked(locate).mockResolvedValueOnce({ longitude: 113, latitude: 23 })
  vi.mocked(addressAt).mockResolvedValueOnce({ province: '广东省', ...street })
  await keepPlace()
  vi.mocked(addressAt).mockResolvedValue(undefined)
  for (const place of places) {
    vi.mocked(locate).mockResolvedValueOnce(place)
    await keepPlace()
  }
  expect(store.thisLocation.address?.province).toBe(province)
  expect(store.detailAddress2.city).toBe(city)
  expect(Number(store.thisLocation.latitude)).toBeCloseTo(places[places.length - 1]!.latitude, 1)
})
