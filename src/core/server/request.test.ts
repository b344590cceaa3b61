/*
 * Runs the request functions against a stubbed `fetch` and checks what leaves them and how replies
 * come back. `answer` sets the reply, the call under test goes through `request` and `send`, and
 * `sent` then reads the address, method, headers and body from the last `fetch` call. The stub and
 * the family id in the mocked store are shared by the tests, so both are set anew before each one.
 * Later tables feed failures straight to the helpers that classify them or put them into words.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { isMasked, shownWait } from '@/core/notices/waits'
import { store } from '@/core/store'
import { agreementText } from './agreement'
import { askCalendar, askResult, askServer } from './ask'
import { strEnc } from './cipher'
import { endpointTable } from './endpoints'
import { asVerdict, isRefusal, isRefusedByCode, messageOf } from './failure'
import * as server from './request'

// Vitest hoists this above the imports, so the request functions get this very object. `signedIn`
// reads the id at each call, which lets a test change it midway.
vi.mock('@/core/store', () => ({ store: { familyinfo: { id: 'family-1' } } }))
// Fixed values, since `send` lays them over the headers of every service but `httpWQ`; `client`
// below repeats them.
vi.mock('@/platform/device', () => ({
  onPhone: false,
  device: { platform: 'android', osVersion: '11', appVersion: '1.0.0' },
}))

const fetched = vi.fn<typeof fetch>()
vi.stubGlobal('fetch', fetched)

/**
 * A string goes out untouched, which is how a test sends an empty or broken body; anything else
 * becomes JSON. The reply stays in force for all further requests until the next `answer`.
 */
const answer = (body: unknown, status = 200) => {
  const text = typeof body === 'string' ? body : JSON.stringify(body)
  fetched.mockResolvedValue({ status, headers: new Headers(), text: async () => text } as Response)
}

/**
 * Sees the last request only. If nothing was sent, every field is undefined instead of the
 * destructuring failing.
 */
function sent() {
  const [url, init] = fetched.mock.lastCall ?? []
  const headers = init?.headers as Record<string, string>
  return { url, method: init?.method, body: init?.body, headers }
}

// A test may leave a rejecting `fetch` or a missing family id behind. The default reply counts as
// accepted because its `status` is truthy.
beforeEach(() => {
  vi.clearAllMocks()
  store.familyinfo.id = 'family-1'
  answer({ status: 1 })
})

const form = 'application/x-www-form-urlencoded'
const json = 'application/json;charset=UTF-8'
const client = { OS_CLIENT: 'android', OS_VERSION: '11', APP_VERSION: '1.0.0' }
/**
 * "head" is what `request` fills in when neither the endpoint nor the service names a mode.
 */
const byPassword = {
  ...{ 'Content-Type': json, SYS_SIGN: 'APP', encrypt: 'head' },
  ...{ PHONE: strEnc('138'), PASSWORD: strEnc('secret') },
}
const byFamily = { 'Content-Type': json, SYS_SIGN: 'APP', encrypt: 'head', authorization: 'family-1' }

describe('each request function: address, method and headers', () => {
  const { http, http1, http2, http3, http4, http5, httpbd, httpJk, httpWQ, ajax, phttp } = server
  // Base and path are joined as they stand: the base of `http5` ends in a slash, so "/a" gives
  // "9053//a", while that of `http2` does not. `http3` takes the given base in place of server and
  // port.
  test.each([
    ['http', () => http('a.do'), 'GET /server/8643/a.do', { 'Content-Type': form, encrypt: '', ...client }],
    [
      'http, as the family',
      () => askServer('a.do', {}, { by: 'http', method: 'GET' }),
      'GET /server/8643/a.do',
      { 'Content-Type': form, encrypt: '', authorization: 'family-1', ...client },
    ],
    ['http1', () => http1('a', {}, {}, '138', 'secret'), 'GET /server/8943/a', { ...byPassword, ...client }],
    [
      'http2',
      () => http2('/a', {}, {}, '138', 'secret'),
      'GET /server/8543/api/tms/a',
      { ...byPassword, ...client },
    ],
    [
      'phttp',
      () => phttp('/a', {}, 'POST', '138', 'secret'),
      'POST /server/8543/api/tms/a',
      { ...byPassword, ...client },
    ],
    [
      'httpbd',
      () => httpbd('/api/a', {}, {}, '138', 'secret'),
      'GET /server/8543/api/a',
      { ...byPassword, ...client },
    ],
    [
      'http3',
      () => http3('https://unit/', 'a.do'),
      'GET https://unit/a.do',
      { 'Content-Type': form, encrypt: '', ...client },
    ],
    ['http4', () => http4('a'), 'GET /server/8943/a', { 'Content-Type': form, ...client }],
    ['http5', () => http5('/a', {}, {}, 'family-1'), 'GET /server/9053//a', { ...byFamily, ...client }],
    ['httpJk', () => httpJk('/a'), 'POST /server/9053//a', { ...byFamily, ...client }],
    ['httpWQ', () => httpWQ('/a'), 'GET /server/9053/tamsel-calendar/app/a', byFamily],
    [
      'ajax',
      () => ajax({ urlKey: 'userSign' }),
      `POST /server/9053/${endpointTable.userSign}`,
      { ...byFamily, ...client },
    ],
  ])('%s', async (_, request, line, headers) => {
    await request()
    expect(`${sent().method} ${sent().url}`).toBe(line)
    // An exact comparison, so a header too many fails as well, such as the client's on `httpWQ`.
    expect(sent().headers).toEqual(headers)
  })

  // `http5` never looks in the store: its family is the argument, and an empty one is left out
  // like a missing one. `httpJk` and `ajax` take theirs from the store, hence the change of id.
  test('without a signed-in family or credentials nobody is named', async () => {
    store.familyinfo.id = undefined
    for (const request of [
      () => http5('a'),
      () => http5('a', {}, {}, ''),
      () => httpJk('a'),
      () => ajax({ url: 'a' }),
    ]) {
      await request()
      expect(sent().headers).not.toHaveProperty('authorization')
    }
    // Here the two headers stay, with empty values, whereas `authorization` is dropped altogether.
    await http2('/a')
    expect(sent().headers).toMatchObject({ PHONE: '', PASSWORD: '' })
  })

  // With `http1` a single given header removes the credentials, the mode and the content type. The
  // client's headers survive because `send` adds them last.
  test('given headers replace all, but are merged by http5 and ajax', async () => {
    const header = { 'Content-Type': 'text/plain' }
    await http1('a', {}, { header }, '138', 'secret')
    expect(sent().headers).toEqual({ ...header, ...client })
    await http5('a', {}, { header }, 'family-1')
    expect(sent().headers).toEqual({ ...byFamily, ...header, ...client })
    await ajax({ url: 'a', header })
    expect(sent().headers).toEqual({ ...byFamily, ...header, ...client })
  })
})

// URL parsers read "%2E" as a dot, drop tabs and take a backslash for a slash, so the first four
// would climb out of "order/". A "#" would cut off the rest of the address.
test.each(['../wallet/pay', '.%2E/pay', '.\t./pay', '..\\pay', '1#', '1 2'])(
  'an id from a link, %j, leads to no other service',
  async (id) => {
    await expect(server.http5(`order/${id}?size=1`)).rejects.toMatchObject({ status: 0 })
    // The path is checked before anything is transferred, so the rejection costs no request.
    expect(fetched).not.toHaveBeenCalled()
  },
)

// Single dots pass, as in "2027.6", and so do "%20" and "%23". The "..%2Fa" passes only because
// the check stops at the first "?".
test('an id with dots and blanks goes out, and so does anything behind the path', async () => {
  answer({ status: 1 })
  await server.http5(`order/${encodeURIComponent('2027.6 #1')}?name=${encodeURIComponent('../a')}`)
  expect(sent().url).toMatch('order/2027.6%20%231?name=..%2Fa')
})

describe('data', () => {
  const secret = { url: 'a.do?action=find', encrypt: 'true', unEncryptKey: ['cid'] } as const

  // An undefined value is left out, null becomes an empty one, and a list repeats its name with
  // "[]". The joint is "&" once the path has a "?", so "a?action=b" gets "&c=1"; `widthAction`
  // forces "&" even without one.
  test.each([
    ['a', {}, {}, 'a'],
    ['a', undefined, {}, 'a'],
    [
      'a',
      { a: 1, b: ['x', 'y z'], c: undefined, d: null, e: '家&' },
      {},
      'a?a=1&b[]=x&b[]=y%20z&c&d=&e=%E5%AE%B6%26',
    ],
    ['a?action=b', { c: 1 }, {}, 'a?action=b&c=1'],
    ['a', { c: 1 }, { widthAction: true }, 'a&c=1'],
    ['a', { json: { phone: '1' } }, {}, 'a?json=%7B%22phone%22%3A%221%22%7D'],
  ])('GET %s with %j', async (path, data, options, expected) => {
    await server.http(path, data, options)
    expect(sent()).toMatchObject({ url: `/server/8643/${expected}`, body: undefined })
  })

  // `cid` stays clear by its name, and the 8 in the list because it is a number: only texts are
  // enciphered here.
  test('a secret query is enciphered, but for the names that stay clear', async () => {
    await server.http(secret, { phone: '138', cid: '7', list: ['x', 8] })
    expect(sent().url).toBe(
      `/server/8643/a.do?action=find&phone=${strEnc('138')}&cid=7&list[]=${strEnc('x')}&list[]=8`,
    )
  })

  // The content type decides between JSON and fields, and a text goes as it is. A secret JSON body
  // is enciphered whole, a secret form value by value, with the number 2 left clear. `httpJk`
  // sends "{}" because its data defaults to an empty record.
  test.each([
    ['JSON', () => server.http5('a', { a: [1] }, { method: 'post' }), '{"a":[1]}'],
    ['fields', () => server.http5('a', { a: '家', b: 2 }, { method: 'POST' }, '1', true), 'a=%E5%AE%B6&b=2'],
    ['text', () => server.http5('a', '{"a":1}', { method: 'POST' }), '{"a":1}'],
    ['nothing', () => server.httpJk('a'), '{}'],
    ['a secret record', () => server.http1(secret, { a: 1 }, { method: 'POST' }), strEnc('{"a":1}')],
    ['a secret text', () => server.http1(secret, '{"a":1}', { method: 'POST' }), strEnc('{"a":1}')],
    [
      'a secret field',
      () => server.http(secret, { json: { a: 1 }, b: 2 }, { method: 'POST' }),
      `json=${strEnc('{"a":1}')}&b=2`,
    ],
  ])('POST of %s', async (_, request, body) => {
    await request()
    expect(sent().body).toBe(body)
  })

  // `httpWQ` lists DELETE among its query methods; the other services list GET alone, so their
  // data goes into the body.
  test('only httpWQ deletes by query', async () => {
    await server.httpWQ('/a', { id: 1 }, { method: 'DELETE' })
    expect(sent()).toMatchObject({ url: '/server/9053/tamsel-calendar/app/a?id=1', body: undefined })
    await server.http5('a', { id: 1 }, { method: 'DELETE' })
    expect(sent()).toMatchObject({ url: '/server/9053/a', body: '{"id":1}' })
  })

  // `URLSearchParams` would read a plus as a blank, so `phttp` turns it into "%2B" first. The path
  // keeps its "?", which is why the new query starts with "?&". Values read this way are texts, so
  // even the 2 is enciphered.
  test('a query that came with the path is read and written anew, plus signs included', async () => {
    await server.httpHelper.http({ url: '/a?phone=+852%2061&b=2', encrypt: 'true' })
    expect(sent().url).toBe(`/server/8543/api/tms/a?&phone=${strEnc('+852 61')}&b=${strEnc('2')}`)
  })
})

describe('replies', () => {
  // Either sign is enough: a `code` of exactly 200 or any truthy `status`, so `status` 0 beside
  // `code` 200 passes. 206 and 304 count as arrived too.
  test.each([
    [200, { status: 1, result: 5 }],
    [200, { status: 2 }],
    [200, { code: 200, status: 0 }],
    [206, { status: 1 }],
    [304, { status: 1 }],
  ])('%i with %j is taken', async (status, body) => {
    answer(body, status)
    expect(await server.http5('a')).toEqual(body)
  })

  // The HTTP status comes first: 201, 202 and 500 are refused even with `status` 1. A `code` of
  // "200" as text does not count. The body "null" parses to null and ends like an empty one.
  test.each([
    [201, { status: 1, message: 'x' }, { status: 1, message: 'x' }],
    [202, { status: 1 }, { status: 1 }],
    [500, { status: 1 }, { status: 1 }],
    [200, { status: 0, message: '余额不足' }, { status: 0, message: '余额不足' }],
    [200, { code: '200' }, { code: '200' }],
    [200, '', { errMsg: 'an empty reply', message: '请求失败' }],
    [200, 'null', { message: '请求失败' }],
    [502, '<html>', { err: expect.any(SyntaxError) }],
  ])('%i with %j is refused', async (status, body, failure) => {
    answer(body, status)
    await expect(server.http5('a')).rejects.toMatchObject(failure)
  })

  test.each([
    [200, { code: 203, message: '未查询到您的身份信息' }, 'a refusal by its code alone'],
    [200, { status: 0, code: 200 }, 'a refusal'],
    [200, { status: false }, 'a refusal'],
    [200, { status: 'false', code: 200 }, 'a refusal'],
    [500, { status: 0 }, 'a refusal'],
    [500, { status: 500 }, 'open'],
    [500, { code: 500 }, 'open'],
    [202, { status: 1 }, 'open'],
    [502, '<html>', 'open'],
    [200, '', 'open'],
  ])('%i with %j is %s', async (status, body, kind) => {
    answer(body, status)
    // Replies with `code` 200 are accepted and resolve, so in those rows the reply itself is
    // classified, not a rejection.
    const failure = await server.http5('a').catch((reason) => reason)
    const refusal = isRefusedByCode(failure) ? 'a refusal by its code alone' : 'a refusal'
    expect(isRefusal(failure) ? refusal : 'open').toBe(kind)
  })

  // `read` takes any truthy `status`, so 500 would pass there; both functions are expected to
  // reject it, and `askCalendar` also a bad `code` beside `status` 1.
  test.each([
    [askCalendar, { code: 200, result: [] }, 'found'],
    [askCalendar, { code: 200, status: 1 }, 'found'],
    [askCalendar, { status: 1 }, 'found'],
    [askCalendar, { status: 200 }, 'found'],
    [askCalendar, { status: 1, code: 500, message: '系统繁忙' }, 'a refusal by its code alone'],
    [askCalendar, { status: 500, message: '标题不合规' }, 'open: 标题不合规'],
    [askResult, { code: 200 }, 'found'],
    [askResult, { status: 200 }, 'found'],
    [askResult, { status: 500, message: '余额不足' }, 'open: 余额不足'],
  ])('%o is answered %j: %s', async (ask, body, outcome) => {
    answer(body)
    // The code test must come first, since such failures are refusals too. A plain refusal would
    // yield `true`, which matches no row.
    const seen = await ask('/a').then(
      () => 'found',
      (failure) =>
        isRefusedByCode(failure)
          ? 'a refusal by its code alone'
          : isRefusal(failure) || `open: ${messageOf(failure)}`,
    )
    expect(seen).toBe(outcome)
  })

  // Nulls leave lists at every depth, while a field that is null, like `remark`, stays.
  test('a list comes without its missing rows', async () => {
    answer({ status: 1, result: { data: [null, { photos: [null, 'a'] }], remark: null } })
    expect((await server.http5('a')).result).toEqual({ data: [{ photos: ['a'] }], remark: null })
  })

  // For an accepted reply an unreadable result is fatal, and the failure holds nothing but `err`.
  // For a refused one the error is dropped and the reply thrown whole, so its message gets
  // through.
  test('a secret result is deciphered; one that cannot be read is a failure, but a refusal keeps its message', async () => {
    const secret = { url: 'a', encrypt: 'true' } as const
    answer({ status: 1, result: strEnc('{"id":"7"}') })
    expect(await server.http5(secret)).toEqual({ status: 1, result: { id: '7' } })
    answer({ status: 1, result: 'clear' })
    await expect(server.http5(secret)).rejects.toEqual({ err: expect.any(SyntaxError) })
    answer({ status: 0, message: '密码错误', result: 'clear' })
    await expect(server.http5(secret)).rejects.toMatchObject({ message: '密码错误' })
  })

  // The technical text goes into `errMsg`, which `messageOf` passes over in favour of the caller's
  // words.
  test('no reply: the failure has no message that people would be shown', async () => {
    fetched.mockRejectedValue(new TypeError('Failed to fetch'))
    const failure = await server.http5('a').catch((reason) => reason)
    expect(failure).toEqual({ errMsg: 'TypeError: Failed to fetch' })
    expect(messageOf(failure, '请稍后重试')).toBe('请稍后重试')
  })

  test('a request gives up after two minutes', async () => {
    // Has to come before the request, so that its timeout runs on the fake clock. The stub below
    // settles only when its signal aborts.
    vi.useFakeTimers()
    fetched.mockImplementation(
      (_, init) =>
        new Promise((_, reject) => init?.signal?.addEventListener('abort', () => reject('aborted'))),
    )
    // The handler is attached at once, so the rejection is already caught when it comes while the
    // clock is being moved.
    const outcome = server.http5('a').catch((failure) => failure)
    await vi.advanceTimersByTimeAsync(119_999)
    expect(fetched.mock.lastCall?.[1]?.signal?.aborted).toBe(false)
    await vi.advanceTimersByTimeAsync(1)
    expect(await outcome).toEqual({ errMsg: 'aborted' })
    vi.useRealTimers()
  })
})

// Only a refusal's own words reach people: neither an exception's text nor the success message of
// a reply with `code` 200 does.
test.each([
  [{ status: 0, message: '余额不足' }, '余额不足'],
  [{ message: '' }, '失败'],
  [{ status: 0 }, '失败'],
  [new TypeError('x is undefined'), '失败'],
  [undefined, '失败'],
  [null, '失败'],
  [{ code: 200, message: '操作成功' }, '失败'],
])('what people read of %j', (failure, text) => expect(messageOf(failure, '失败')).toBe(text))

// The given verdict fills in only for a refusal that has no message. A bare `code` of 500 does not
// count as one and gets the general text.
test.each([
  [{ status: 0, code: 500 }, '查无此人'],
  [{ status: 0, message: '未登记' }, '未登记'],
  [{ http: 200, code: 203, message: '未登记' }, '未登记'],
  [{ http: 200, code: 500 }, '操作失败，请稍后重试'],
  [{ http: 502 }, '连接超时，请稍后重试'],
])('%j tells people of themselves: %s', async (failure, text) => {
  const told = await Promise.reject({ ...failure })
    .catch(asVerdict('查无此人'))
    .catch(messageOf)
  expect(told).toBe(text)
})

// `during` looks at the box synchronously, right after the request was started, so the box must be
// up before the first await. The failure is swallowed so that both endings reach the check that it
// is gone.
test('the wait box is shown for a request that asks for it, and goes however that ends', async () => {
  async function during(request: Promise<unknown>) {
    const seen = [Boolean(shownWait.value), isMasked.value]
    await request.catch(() => {})
    expect(shownWait.value).toBeUndefined()
    return seen
  }
  expect(await during(server.http5('a'))).toEqual([false, false])
  expect(await during(server.http5('a', {}, { isLoading: true, mask: true }))).toEqual([true, true])
  answer({ status: 0 })
  expect(await during(server.http5('a', {}, { isLoading: true }))).toEqual([true, false])
  fetched.mockRejectedValue('offline')
  expect(await during(server.http5('a', {}, { isLoading: true }))).toEqual([true, false])
})

// An empty list gives an empty text, but a refusal rejects. The "&" and "=" in the second argument
// arrive encoded, so they stay part of the value and add no `phone` field.
test('an agreement is read without naming anybody', async () => {
  answer({ status: 1, result: [{ protocolContent: '<p>协议</p>' }] })
  expect(await agreementText(4)).toBe('<p>协议</p>')
  expect(sent().url).toBe('/server/8543/api/tms/protocol/list?&protocolType=4')
  expect(sent().headers).toMatchObject({ PHONE: '', PASSWORD: '' })
  answer({ status: 1, result: [] })
  // A link may name it.
  expect(await agreementText('4&phone=138')).toBe('')
  expect(sent().url).toBe('/server/8543/api/tms/protocol/list?&protocolType=4%26phone%3D138')
  answer({ status: 0, message: '服务忙' })
  await expect(agreementText(4)).rejects.toMatchObject({ message: '服务忙' })
})

// Only a `status` of 0 or false settles a request here. A gateway's 504, a broken line or a
// message without a status leaves open whether it was carried out.
test.each([
  ['a refusal', { status: 0, message: '该时间段已约满' }, true],
  ['a refusal of a unit’s own server', { status: false, message: '该时间段已约满' }, true],
  ['a broken line', { errMsg: 'TypeError: Failed to fetch' }, false],
  ['the record of a gateway', { status: 504, error: 'Gateway Timeout' }, false],
  ['the words of a gateway', { err: new SyntaxError('<html>') }, false],
  ['an empty reply', { message: '请求失败' }, false],
])('%s settles a request: %#', (_, failure, expected) => expect(isRefusal(failure)).toBe(expected))
