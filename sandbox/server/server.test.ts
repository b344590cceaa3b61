/*
 * Runs the sandbox's `answer` behind a real HTTP server on a free local port and checks it through
 * `fetch`. The `echo` operations return what they were handed (the data, the caller's id or the
 * unit), so a reply shows how the request was understood. Others count their runs in `carriedOut`,
 * which tells a request that was carried out from one that was only answered. `reset` puts the
 * shared state back before each test. The panel is the exception: it is asked directly, without
 * the server.
 */
import { createServer, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { getRequestListener, type HttpBindings } from '@hono/node-server'
import { Hono } from 'hono'
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { strDec, strEnc } from '../../src/core/server/cipher'
import { body, query } from '../../src/core/server/encode'
import '../world/demoFamily'
import '../account/demo'
import { accounts } from '../world/people'
import { byAddress } from './addresses'
import { answer } from './answer'
import { advance } from './clock'
import { needs, ok, operations, refuse } from './operations'
import { panel } from './panel'
import { reset } from './state'
import { weather } from './weather'

/**
 * This is a plain variable and no part of the world, so `reset` leaves it alone. Tests that rely
 * on the count set it to 0 themselves.
 */
let carriedOut = 0
const echo = operations({
  appLogin: ({ data }) => ok(data),
  phonenumlogin: ({ data }) => ok(data),
  affairs_do: ({ data }) => ok(data),
  newAppLogin: ({ data }) => ok(data),
  tolook_detail: ({ data }) => ok(data),
  get_infoById: ({ caller }) => ok(caller.id),
  serveInfo: ({ caller }) => ok(caller.id),
  queryByphone: ({ caller }) => ok(caller.id),
  meeting_detail: ({ unit }) => ok(unit),
  meeting_make: ({ unit }) => ok(unit),
  // The reply carries the count after this run, so a later reply also betrays an earlier run whose
  // own reply got lost.
  create_order: () => ok(++carriedOut),
  getCoupon: needs('id note= wish.size name|phone', () => ok(++carriedOut)),
  getMyLevel() {
    throw refuse('没有', { code: 7 })
  },
})

let server: Server
let address: string

beforeAll(async () => {
  const { handlers } = byAddress({ echo })
  const app = new Hono<{ Bindings: HttpBindings }>().all('*', (exchange) => answer(exchange, handlers))
  // `cut` in the weather writes to Node's own `outgoing` and destroys it, so these tests need a
  // real connection and not just a call of `app.fetch`.
  server = createServer(getRequestListener(app.fetch))
  // Port 0 lets the system choose a free port. It is known only once the server listens, so the
  // address is put together after this.
  await new Promise<void>((resolve) => server.listen(0, resolve))
  address = `http://localhost:${(server.address() as AddressInfo).port}/server/`
})
afterAll(() => server.close())
// The weather is a part of the world too: without this, a `now` or `next` left by one test would
// reach the next one.
beforeEach(reset)

const ask = async (path: string, options?: RequestInit) => (await fetch(address + path, options)).json()
const form = 'application/x-www-form-urlencoded'
const json = 'application/json;charset=UTF-8'

/**
 * `encrypt` goes out as the header in any case, but only the exact value "true" encrypts the body.
 * Other values, such as "head" or an empty one, leave it clear.
 */
function post(path: string, data: object | string, type: string, encrypt: string) {
  const headers = { 'Content-Type': type, encrypt }
  return ask(path, { method: 'POST', headers, body: body(data as object, type, encrypt === 'true') })
}

describe('reads what the app sends and answers in the same mode', () => {
  // The plus, the space and the ampersand have meanings of their own in a form or query, so a
  // missing escape would change the name or split it.
  const person = { phone: '13800138000', name: '王秀兰+ &', list: ['一', 'B'] }

  test('a query in mode "true" beside a clear action', async () => {
    const sent = query(person, { url: '', encrypt: 'true', unEncryptKey: [] })
    const reply = await ask(`8643/tamsel/wechat.do?action=appLogin&${sent}`, { headers: { encrypt: 'true' } })
    expect(JSON.parse(strDec(reply.result))).toEqual({ action: 'appLogin', ...person })
  })

  // The last two wrap the person in a field `json`, yet all three expect the bare person back: the
  // wrapping must be gone before the operation sees its data.
  test.each([
    ['a whole body', person, json],
    ['its field json as a form', { json: person }, form],
    ['its field json', { json: person }, json],
  ])('%s in mode "true"', async (_, data, type) => {
    const reply = await post('8543/api/tms/tmregfamilyinfo/loginByPhone', data, type, 'true')
    expect(JSON.parse(strDec(reply.result))).toEqual(person)
  })

  // In the form, the content of `json` is laid beside the other fields: `action` and `json: { a: 1
  // }` arrive as `action` and `a`. The result is compared without `strDec`, as the reply must be
  // clear too.
  test.each([
    ['JSON', '9053//tamsel-general/app/tmRegFamilyinfo/appLogin', person, json, 'head', person],
    [
      'a form',
      '8643/familysystem/affairs.do',
      { action: 'x', json: { a: 1 } },
      form,
      '',
      { action: 'x', a: 1 },
    ],
  ])('%s in the clear', async (_, path, data, type, encrypt, read) => {
    expect((await post(path, data, type, encrypt)).result).toEqual(read)
  })
})

test('finds operations by their path with a value behind it, and on a unit’s own server', async () => {
  // The last piece of the path, 17, reaches the operation as the text `id`, not as a number.
  expect((await ask('9053/tamsel-general/app/emailOrder-preview/17')).result).toEqual({ id: '17' })
  expect((await ask('unit/jy-1/tamsel/meeting.do?action=meetingDetail')).result).toBe('jy-1')
  expect((await ask('unit/jy-1/tamsel/meeting.do?action=makeMeeting')).result).toBe('jy-1')
})

test('an operation that nobody has written answers 501 and says its key', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  const reply = await fetch(`${address}9053/tamsel-general/app/tmSyuserSms/sendRegCode`)
  expect(reply.status).toBe(501)
  expect(warn.mock.lastCall?.[0]).toContain('sendRegCode')
  warn.mockRestore()
})

// Each row changes a request that has everything. An `id` of 0 counts as given, but an empty text
// or null does not. `note=` may be empty but not absent, and `JSON.stringify` drops undefined
// fields, which is how they go missing here. Either `name` or `phone` is enough.
test.each([
  ['', {}],
  ['', { name: undefined, phone: '1' }],
  ['id', { id: '' }],
  ['id note=', { id: null, note: undefined }],
  ['wish.size', { wish: undefined }],
  ['name|phone', { name: '' }],
])('a request that lacks "%s" (%j) is carried out only when that is nothing', async (lacks, change) => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  carriedOut = 0
  // Without a Content-Type `fetch` sends a text as text/plain, so the JSON has to be read under
  // that type as well.
  const reply = await fetch(`${address}9053/tamsel-general/app/tmCouponReceive/getCoupon`, {
    method: 'POST',
    body: JSON.stringify({ id: 0, note: '', wish: { size: 1 }, name: '王', ...change }),
  })
  // The count of 0 shows that the check comes before the operation: a 422 after the work was done
  // would fail here.
  expect([reply.status, carriedOut]).toEqual(lacks ? [422, 0] : [200, 1])
  expect(warn.mock.calls.flat()).toEqual(lacks ? [expect.stringContaining(`getCoupon lacks ${lacks}`)] : [])
  warn.mockRestore()
})

// The port belongs to the origin, so another port on localhost is refused just like another host.
// "null" is what browsers send for a page with an opaque origin.
test.each([
  ['http://localhost:5173', 200],
  ['http://localhost:8080', 403],
  ['https://elsewhere.example', 403],
  ['null', 403],
])('the panel at localhost:5173 answers a page of %s with %i', async (Origin, status) => {
  const headers = { Origin, Host: 'localhost:5173' }
  expect((await panel.request('/reset', { method: 'POST', headers })).status).toBe(status)
})

test('a thrown refusal is the reply', async () => {
  expect(await ask('9053/tamsel-general/app/tmCommissionLevel/getMyLevel')).toEqual({
    message: '没有',
    code: 7,
  })
})

describe('the caller', () => {
  const micro = '9053/tamsel-general/app/tmRegFamilyinfo/getInfoById'
  const older = '8543/api/tms/tmscustomerservice/getNewTmsCustomerServiceInfo'
  const legacy = '8643/tamsel/appappoint.do?action=queryByphone'
  const secret = (phone: string, password: string) => ({ PHONE: strEnc(phone), PASSWORD: strEnc(password) })

  // An expected `undefined` means that the reply has no `result`, since JSON leaves undefined out.
  // A phone in the data names the caller only at the form service, not at the newer address.
  test.each<[string, string, Record<string, string>, string | undefined]>([
    ['the family id', micro, { authorization: 'family-1' }, 'family-1'],
    ['an unknown id', micro, { authorization: 'nobody' }, undefined],
    ['only a phone in the data', `${micro}?phone=13800138000`, {}, undefined],
    ['phone and password', older, secret('13800138000', 'family2026'), 'family-1'],
    ['a wrong password', older, secret('13800138000', 'family2025'), undefined],
    ['a blank password without a session', older, secret('13800138000', ' '), undefined],
    ['a blank password after a sign-in without one', older, secret('13800138002', ' '), 'family-3'],
    ['the data of a form service', `${legacy}&json={"phone":"13800138000"}`, {}, 'family-1'],
  ])('by %s', async (_, path, headers, id) => {
    const account = accounts.find((one) => one.id === 'family-3')
    // The blank password counts only for an account that has signed in. This sets that up for
    // family-3, while the row with the same blank password for the other phone must still find
    // nobody.
    if (account) account.signedIn = true
    expect((await ask(path, { headers })).result).toBe(id)
  })
})

describe('the weather', () => {
  const order = () => ask('9053/tamsel-general/app/familyMessageBook/createOrder', { method: 'POST' })
  beforeEach(() => {
    carriedOut = 0
  })

  test.each([
    ['lost', 0],
    ['replyLost', 1],
    ['refusing', 0],
  ] as const)('%s: the app learns nothing, and the request is carried out %i times', async (next, times) => {
    // `only` keeps the weather for the order: the sign-in sent in between meets `now`, which is
    // fine, and does not use up `next`.
    Object.assign(weather, { next, only: 'create_order' })
    await ask('9053/tamsel-general/app/tmRegFamilyinfo/appLogin')
    // All three fail in `json()`: the cut connections end after a single brace, and the refusal is
    // plain text.
    await expect(order()).rejects.toThrow()
    expect(carriedOut).toBe(times)
    // `next` is used up, so this order goes through. For `replyLost` the first order made the
    // count 1, and this one answers 2.
    expect((await order()).result).toBe(times + 1)
  })
  // "refusing" is here because `carry` sets the date before it looks at the weather, so replies
  // without an operation behind them must have it too.
  test.each(['fine', 'refusing'] as const)('%s: the reply tells the time of the clock', async (next) => {
    advance(60)
    Object.assign(weather, { next })
    const { headers } = await fetch(`${address}9053/tamsel-general/app/tmRegFamilyinfo/appLogin`)
    // The clock was put forward by 60 minutes. The one minute of slack covers the fractions of a
    // second that an HTTP date drops and the time the request takes.
    expect(Date.parse(headers.get('Date')!)).toBeGreaterThan(Date.now() + 59 * 60_000)
  })
})
