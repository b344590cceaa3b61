/*
 * Checks what the server is told about the use of the community: opened pages, time spent and the
 * tags of videos. `server` gets the endpoint and the data of a request and returns the bare
 * result, while the rest of the server module stays real. Clock and store are set anew before each
 * test, as the visit of the day is kept in the store.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { endpointTable } from '@/core/server'
import { store } from '@/core/store'
import { cleanLocal, getUserLoginRecord, setContentTag, setUserViewPath, updateUserDuration } from './usage'

type Sent = Record<string, unknown>
const server = vi.hoisted(() => vi.fn<(endpoint: string, data: Sent) => unknown>())
vi.mock('@/core/server', async (original) => ({
  ...(await original<object>()),
  httpJk: async (endpoint: string, data: Sent) => ({ result: server(endpoint, data) }),
}))

const sentTo = (endpoint: string) =>
  server.mock.calls.filter(([to]) => to === endpoint).map(([, data]) => data)

const own = { communityUserId: 'community-1', visitTm: '2026-03-05' }

beforeEach(() => {
  // Months count from 0, so this is 5 March, as in `own`. In zones such as UTC-5 it is already the
  // 6th by UTC, so the day has to be the local one.
  vi.useFakeTimers({ now: new Date(2026, 2, 5, 23, 30) })
  server.mockReset()
  store.userinfo = { communityUserId: own.communityUserId }
  cleanLocal()
})

test.each([
  ['the first one, also when the count is missing', undefined, 1],
  ['a later one', { frequent: 2 }, 3],
])('counts an opened page as %s', async (_, counted, frequent) => {
  server.mockReturnValueOnce(counted)
  await setUserViewPath('/pages/community/home')
  expect(sentTo(endpointTable.cma_userViewRecord)).toEqual([
    { ...own, url: '/pages/community/home', frequent },
  ])
})

test('adds up the time of a day, whose record it opens first', async () => {
  store.isNewRegister = true
  let record: Sent | undefined
  // The first look finds nothing and opens a record, the second finds it with the duration 0. So
  // '5' makes 5, and the default of 1 then makes 6 without another look.
  server.mockImplementation((endpoint, data) => {
    if (endpoint === endpointTable.cma_loginRecord) record = { ...data, id: 'visit-1' }
    return endpoint === endpointTable.cma_loginRecordInfo ? record : ''
  })
  await updateUserDuration('5')
  await updateUserDuration()
  expect(sentTo(endpointTable.cma_loginRecord)).toEqual([{ ...own, old: '2', duration: 0 }])
  expect(sentTo(endpointTable.cma_loginRecordUpdate).map(({ duration }) => duration)).toEqual([5, 6])
  expect(store.isNewRegister).toBe(false)
})

test('gives up on a day for which the server has no record', async () => {
  await updateUserDuration()
  expect(sentTo(endpointTable.cma_loginRecordUpdate)).toEqual([])
  expect(store.communityDuration).toEqual({})
})

test('keeps nothing of an answer that comes after somebody else has signed in', async () => {
  // The account changes while the request is under way, so the answer belongs to the one before.
  server.mockImplementation(() => {
    store.userinfo = { communityUserId: 'community-2' }
    return { id: 'visit-1', old: '1', duration: 7 }
  })
  await getUserLoginRecord()
  expect(store.communityDuration).toEqual({})
})

test('notes what a video is about, and nothing when nobody knows', async () => {
  // The tags take the first answer, their saving the second. An empty list is still saved, but
  // null ends it before that.
  server.mockReturnValueOnce([{ id: 'tag-1' }, { id: 'tag-2' }]).mockReturnValueOnce('')
  await setContentTag('', 'video')
  server.mockReturnValueOnce([])
  await setContentTag('', 'video')
  server.mockReturnValueOnce(null)
  await setContentTag('', 'video')
  expect(sentTo(endpointTable.cma_saveContentTag)).toEqual([
    { ...own, tmTagIds: ['tag-1', 'tag-2'] },
    { ...own, tmTagIds: [] },
  ])
})

test('tells nothing of people without an account there', async () => {
  store.userinfo = {}
  await Promise.all([
    setUserViewPath('/pages/community/home'),
    setContentTag('', 'video'),
    updateUserDuration(),
  ])
  expect(server).not.toHaveBeenCalled()
})
