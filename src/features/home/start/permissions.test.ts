import { afterAll, expect, it, vi } from 'vitest'
import { device } from '@/platform/device'
import { askPermission } from '@/platform/permissions'
import { askPermissions } from './permissions'

vi.mock('@/platform/permissions', async (original) => ({
  ...(await original<object>()),
  askPermission: vi.fn(),
}))
vi.mock('./place', () => ({ keepPlace: () => new Promise(() => {}) }))
afterAll(() => {
  device.platform = 'android'
})

it.each([
  ['android', ['notices']],
  ['ios', ['location', 'notices']],
] as const)('asks on %s for notices, however long it looks for its place', async (platform, asked) => {
  vi.mocked(askPermission).mockClear()
  device.platform = platform
  await askPermissions(vi.fn())
  expect(vi.mocked(askPermission).mock.calls.flat()).toEqual(asked)
})
