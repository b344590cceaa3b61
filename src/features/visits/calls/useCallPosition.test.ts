import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { addressAt, locate } from '@/platform/location'
import { useCallPosition } from './useCallPosition'

vi.mock('@/core/pages', async (original) => ({
  ...(await original<object>()),
  onLoad: (hook: () => void) => hook(),
  onShow: () => {},
  useInSight: () => () => true,
}))
vi.mock('@/platform/location', () => ({ locate: vi.fn(), addressAt: vi.fn() }))

it('looks up no address, for which an Android phone would keep people from answering', async () => {
  vi.mocked(locate).mockResolvedValue({ longitude: 113, latitude: 23 })
  const { position } = effectScope().run(() => useCallPosition(true))!
  await vi.waitFor(() => expect(position.value).toEqual({ longitude: '113', latitude: '23' }))
  expect(addressAt).not.toHaveBeenCalled()
})
