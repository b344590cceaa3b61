import { beforeEach, expect, it } from 'vitest'
import { store } from '@/core/store'
import { bookOnce } from './bookOnce'

beforeEach(() => {
  localStorage.clear()
  store.familyinfo = { id: 'family-1' }
})

it.each([
  ['is refused', { status: 0, message: '暂无数据' }, 'made'],
  ['does not arrive', { errMsg: 'no connection' }, 'unclear'],
])('a booking before which the list %s', async (_, failure, is) => {
  const sending = bookOnce<{ time: string }, { id?: string }>({
    name: 'visit',
    send: async () => ({}),
    alike: () => Promise.reject(failure),
    idOf: ({ id }) => id,
  })
  expect(await sending.submit({ time: '2025-03-07 14:00' })).toMatchObject({ is })
  expect(sending.unclear()).toBeUndefined()
})
