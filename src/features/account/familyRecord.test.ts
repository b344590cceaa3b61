import { beforeEach, expect, test, vi } from 'vitest'
import { type FamilyInfo, store } from '@/core/store'
import { refreshFamily, tidyKeptFamily } from './familyRecord'

const answer = vi.hoisted(() => vi.fn())
vi.mock('@/core/server', async (original) => ({ ...(await original<object>()), askServer: answer }))

const unnamed = { id: 'family-1', phone: '13800138000', name: null, idcard: null } as unknown as FamilyInfo

beforeEach(() => store.resetState())

test.each([
  [
    'the server has taken back',
    async () => {
      store.familyinfo = { id: 'family-1', name: '王秀兰', idcard: '440106196803120028' }
      answer.mockResolvedValue({ result: unnamed })
      await refreshFamily()
    },
  ],
  [
    'an earlier version has kept as `null`',
    () => {
      store.familyinfo = { ...unnamed }
      tidyKeptFamily()
    },
  ],
])('a name and a number that %s are none', async (_, happen) => {
  await happen()
  expect(store.familyinfo).toEqual({ id: 'family-1', phone: '13800138000', syoufks: [] })
})
