import { afterAll, expect, test, vi } from 'vitest'
import { store } from '@/core/store'
import { device } from '@/platform/device'
import { addressAt, locate } from '@/platform/location'
import { keepPlace } from './place'

vi.mock('@/platform/location', () => ({ locate: vi.fn(), addressAt: vi.fn() }))
afterAll(() => {
  device.platform = 'android'
})

const street = { city: '广州市', district: '天河区', street: 'null', streetNum: '' }

test.each([
  ['广东省', '广东', '广东省广州市天河区'],
  ['北京市', '北京市', '北京市广州市天河区'],
  ['undefined', '', '广州市天河区'],
])('a phone in %s', async (province, kept, line) => {
  device.platform = 'ios'
  vi.mocked(locate).mockResolvedValue({ longitude: 113, latitude: 23 })
  vi.mocked(addressAt).mockResolvedValue({ province, ...street })
  await keepPlace()
  expect([store.thisLocation.address?.province, store.detailAddress]).toEqual([kept, line])
})
