/*
 * Checks that each deed of the desk accepts only a reply whose status says yes.
 */
import { expect, it, vi } from 'vitest'
import { http } from '@/core/server'
import { deeds } from './desk'

vi.mock('@/core/server', async (original) => ({ ...(await original<object>()), http: vi.fn() }))

it.each([
  [1, true],
  ['1', true],
  ['0', false],
  // Then the list tells.
  [undefined, false],
])('knows by the status %j whether the desk has dealt with a booking: %s', async (status, isDone) => {
  vi.mocked(http).mockResolvedValue({ code: 200, status } as never)
  // `send` rejects with the reply otherwise, so a rejection counts as not done.
  for (const { send } of deeds) expect(await send('1').then(Boolean, () => false)).toBe(isDone)
})
