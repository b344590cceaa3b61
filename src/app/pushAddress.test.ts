import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import './pushAddress'

/** The account's address on the server, and how the next requests fare: so many seconds on their way, or lost. */
const server = vi.hoisted(() => ({
  regid: '' as string | undefined,
  network: [] as (number | 'lost' | 'replyLost')[],
}))

vi.mock('@/platform/push', () => ({ getPushRegistrationId: async () => 'this phone' }))
vi.mock('@/core/server/transport', () => ({
  async transfer({ url, headers, body }: { url: string; headers: Record<string, string>; body: string }) {
    const fate = server.network.shift() ?? 0
    if (fate === 'lost') throw new Error(fate)
    if (fate !== 'replyLost') await new Promise((end) => setTimeout(end, fate * 1000))
    if (headers.authorization !== 'wang') return { status: 200, body: { status: 0 } }
    if (url.includes('saveOrUpdate')) server.regid = JSON.parse(body).regid
    if (fate === 'replyLost') throw new Error(fate)
    return { status: 200, body: { status: 1, result: { regid: server.regid } } }
  },
}))

const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)

async function startApp() {
  vi.clearAllTimers()
  vi.resetModules()
  const { store } = await import('@/core/store')
  const { keepPushAddress, letOtherPhoneRegister } = await import('./pushAddress')
  keepPushAddress(new Promise(() => {}))
  return {
    letOtherPhoneRegister,
    signIn(id = 'wang') {
      store.familyinfo = { id, phone: `phone of ${id}` }
    },
    signOut: () => store.resetState(),
  }
}

let app: Awaited<ReturnType<typeof startApp>>

beforeEach(async () => {
  vi.useFakeTimers()
  localStorage.clear()
  Object.assign(server, { regid: '', network: [] })
  app = await startApp()
  app.signIn()
  await pass(6)
  expect(server.regid).toBe('this phone')
})
afterEach(() => void vi.useRealTimers())

it('withdraws the address when another account signs in, however often the network fails', async () => {
  server.network = ['lost', 'lost', 'lost', 0, 'lost']
  app.signIn('li')
  await pass(600)
  expect(server.regid).toBe('')
})

it('withdraws an address whose registration was never answered', async () => {
  app.signOut()
  await pass(1)
  server.network = ['replyLost']
  app.signIn()
  await pass(6)
  app.signOut()
  await pass(60)
  expect(server.regid).toBe('')
})

it('registers a later sign-in at once, however long the network has been down', async () => {
  server.network = Array(7).fill('lost')
  app.signOut()
  await pass(1000)
  server.regid = ''
  server.network = []
  app.signIn()
  await pass(20)
  expect(server.regid).toBe('this phone')
})

it.each([
  ['is slow', [0, 100]],
  ['is lost', [0, 'lost']],
  ['arrives, and the new registration is lost once', [0, 0, 'lost']],
] as const)('leaves a later sign-in its pushes when the withdrawal %s', async (_, network) => {
  server.network = [...network]
  app.signOut()
  await pass(1)
  app.signIn()
  await pass(300)
  expect(server.regid).toBe('this phone')
})

it.each([
  ['this phone', ''],
  ['another phone', 'another phone'],
  // A phone of another kind, say, that the reply does not name.
  [undefined, undefined],
])('goes on after a restart; where the server names "%s", it then has "%s"', async (standing, after) => {
  server.network = ['lost']
  app.signOut()
  await pass(1)
  server.regid = standing
  await startApp()
  await pass(1)
  expect(server.regid).toBe(after)
})

it.each([
  ['registers meanwhile', 'another phone', 'another phone'],
  ['never registers', 'this phone', ''],
])('gives way to a phone that takes the account over and %s', async (_, standing, after) => {
  server.network = [3, 3]
  app.letOtherPhoneRegister()
  app.signOut()
  await pass(5)
  server.regid = standing
  await pass(60)
  expect(server.regid).toBe(after)
})
