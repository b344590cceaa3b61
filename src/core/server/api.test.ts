/*
 * Runs the API calls, the uploads and the two SMS functions down to the transport, which is
 * mocked, so what is checked is the request they build and how they read the reply. `answer` sets
 * what both transport functions resolve with, and `sent` reads back the last request that went
 * through `transfer`. A test without an `answer` of its own gets the plain success set before each
 * one. Failures are checked by what the promise rejects with, and for SMS codes also by the toast.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { showToast } from '@/core/notices'
import { api } from './api'
import { endpointTable } from './endpoints'
import { phonePostCode, verificationCode } from './sms'
import { transfer, transferForm } from './transport'

// Vitest lifts these mocks above the imports, so the modules under test load with them already in
// place. Here everything but `showToast` stays real.
vi.mock('@/core/notices', async (original) => ({ ...(await original<object>()), showToast: vi.fn() }))
// The id comes back as the `authorization` header and the phone as the default in
// `tick_agreement`.
vi.mock('@/core/store', () => ({ store: { familyinfo: { id: 'family-1', phone: '13800138000' } } }))
vi.mock('@/platform/device', () => ({ onPhone: false, device: { largestUpload: 10 } }))
vi.mock('./transport', () => ({ transfer: vi.fn(), transferForm: vi.fn() }))

/**
 * The same body goes out in two shapes: `transfer` yields it as an object, `transferForm` as JSON
 * text that the upload has to parse.
 */
const answer = (body: object, status = 200) => {
  vi.mocked(transfer).mockResolvedValue({ status, body })
  vi.mocked(transferForm).mockResolvedValue({ status, body: JSON.stringify(body) })
}
/**
 * Throws when nothing has gone through `transfer` yet. Uploads have to be read from `transferForm`
 * instead.
 */
const sent = () => vi.mocked(transfer).mock.lastCall![0]

// Clearing drops the recorded calls but need not drop a set result, so the default answer is set
// again; otherwise a rejection from one test could leak into the next.
beforeEach(() => {
  vi.clearAllMocks()
  answer({ status: 1 })
})

describe('a member', () => {
  test('sends for the signed-in family and resolves with the whole reply', async () => {
    answer({ status: 1, code: 1003, result: { refundRemark: 'x' } })
    const reply = await api.familyphone.bind_syou({ syoufk: 'u1', code: '123456' })
    expect(reply).toEqual({ status: 1, code: 1003, result: { refundRemark: 'x' } })
    expect(sent()).toMatchObject({
      url: `/server/9053/${endpointTable.reqAiphoneBindunit}`,
      method: 'POST',
      body: 'syoufk=u1&code=123456',
      headers: { authorization: 'family-1', 'Content-Type': 'application/x-www-form-urlencoded' },
    })
  })

  // Only the number 1 in `status` counts as success: the text '1' fails, and a `code` of 200 does
  // not make up for a status of 0.
  test.each([
    { status: '1' },
    { status: 2 },
    { status: 0, code: 200 },
    { status: 0, message: '已开通', code: 202 },
  ])('rejects with %j', async (reply) => {
    answer(reply)
    await expect(api.common.get_all_province()).rejects.toMatchObject(reply)
  })

  test('puts a text into the address, whatever it holds', async () => {
    // Unescaped, the & would end the value at "A" and begin another parameter.
    await api.remit.get_order_result('A&1')
    expect(sent()).toMatchObject({ method: 'POST', body: '{}' })
    expect(sent().url).toContain('payResult?ordercode=A%261')
    await api.familyphone.get_family_verify_detail('7')
    expect(sent()).toMatchObject({ method: 'GET', body: undefined })
    expect(sent().url).toMatch(/\?famverifyfk=7$/)
  })
})

test('an agreement is ticked for the signed-in phone unless another one is given', async () => {
  await api.common.tick_agreement('yconline')
  expect(sent().body).toBe('{"phone":"13800138000","type":"yconline"}')
  await api.common.tick_agreement('aiphone', '139')
  expect(sent().body).toBe('{"phone":"139","type":"aiphone"}')
})

test('units with an open service carry the names that the unit pickers read', async () => {
  answer({ status: 1, result: [{ syoufk: 'u1', name: '第一监狱' }] })
  const { result } = await api.common.get_service_opened_syou_list({ mapId: '1' })
  expect(result).toEqual([{ syoufk: 'u1', name: '第一监狱', syouid: 'u1', syouname: '第一监狱' }])
})

// The text '0' is truthy, so a plain check of `num` would take it for yes; the number 0 is falsy.
test('nobody counts as real-named, or has a photo change left, by a 0 that comes as a text', async () => {
  answer({ status: 1, result: { num: '0', resnum: '0' } })
  expect((await api.realname.get_info()).result).toEqual({ num: 0, resnum: 0 })
})

describe('a photo upload', () => {
  const photo = { filePath: new File(['x'], 'face.jpg'), formData: { type: 'app/realname/head' } }
  // Each row of an upload's reply has a `status` of its own beside that of the whole reply.
  const stored = { status: 1, result: { absolutePath: '/a.jpg' } }

  test('is stored when all its rows are', async () => {
    const reply = { status: 1, result: { rows: [stored] } }
    answer(reply)
    expect(await api.common.upload_file1(photo)).toEqual(reply)
    expect(vi.mocked(transferForm).mock.lastCall![0]).toMatchObject({
      url: `/server/9053/${endpointTable.reqFileUploadfileoftradition1}`,
      headers: { SYS_SIGN: 'APP', authorization: 'family-1' },
      timeout: 60_000,
      fields: { type: 'app/realname/head' },
      file: { part: 'file', name: expect.stringMatching(/^\d+\.jpg$/) },
    })
  })

  // The name becomes digits, and only the ending survives. "PNG" is kept as written, while an
  // ending that is not plain letters, or none at all, gives way to one taken from the file's type.
  test.each([
    ['家书 "一".PNG', 'image/png', 'PNG'],
    ['手机.照片', 'image/jpeg', 'jpg'],
    ['photo', 'image/webp', 'webp'],
  ])('of "%s" goes out under a name that no phone spoils', async (name, type, kind) => {
    answer({ status: 1, result: { rows: [stored] } })
    await api.common.upload_file1({ filePath: new File(['x'], name, { type }) })
    expect(vi.mocked(transferForm).mock.lastCall![0].file.name).toMatch(new RegExp(`^\\d+\\.${kind}$`))
  })

  // The file holds 11 bytes against the mocked limit of 10, and it must fail before `transferForm`
  // is called.
  test('is not tried when the phone cannot send as much', async () => {
    const large = { filePath: new File(['x'.repeat(11)], 'a.jpg') }
    await expect(api.common.upload_file1(large)).rejects.toMatchObject({
      message: expect.stringContaining('太大'),
    })
    expect(transferForm).not.toHaveBeenCalled()
  })

  const refused = { status: 0, message: '照片模糊' }
  // One refused row fails the whole upload although another was stored, and the error is that row
  // itself, with its message.
  test.each([
    ['a refused reply', refused, refused],
    ['a refused row', { status: 1, result: { rows: [stored, refused] } }, refused],
    ['a reply without rows', { status: 1, result: {} }, { errMsg: 'nothing stored' }],
  ])('fails by %s', async (_, reply, failure) => {
    answer(reply)
    await expect(api.common.upload_file2(photo)).rejects.toEqual(failure)
  })

  test('fails without words when the connection does', async () => {
    vi.mocked(transferForm).mockRejectedValue('time-out')
    await expect(api.common.upload_file1(photo)).rejects.toEqual({ errMsg: 'time-out' })
  })
})

describe('SMS codes', () => {
  // Only a leading +86 is cut off as a country code. Any other number loses just its plus sign,
  // and 86 without a plus stays.
  test.each([
    ['+8613800138000', '13800138000'],
    ['+85261234567', '85261234567'],
    ['8613800138000', '8613800138000'],
  ])('%s is sent as %s', async (phone, plain) => {
    await phonePostCode({ phone, type: '1' })
    expect(sent().body).toBe(JSON.stringify({ phone: plain, type: '1' }))
  })

  // A text in `result` goes before `message`, and without either a general text is shown. The
  // third value is the HTTP status: at 502 the message of the body is not shown to people.
  test.each([
    [{ status: 0, result: '发送太频繁', message: 'x' }, '发送太频繁'],
    [{ status: 0, message: '号码有误' }, '号码有误'],
    [{ status: 0 }, '连接超时，请稍后重试'],
    [{ code: 500, message: '发送太频繁' }, '发送太频繁'],
    [{ status: 0, code: 200, message: '发送太频繁' }, '发送太频繁'],
    [{ message: 'Bad Gateway' }, '连接超时，请稍后重试', 502],
  ])('%j says why no code was sent', async (reply, text, http = 200) => {
    answer(reply, http)
    await expect(phonePostCode({ phone: '1', type: '1' })).rejects.toMatchObject(reply)
    expect(showToast).toHaveBeenCalledExactlyOnceWith(text)
  })

  // A `status` of 0 is a clear no and gives false. A reply with no `status`, or a broken
  // connection, says nothing about the code and therefore rejects rather than counting as a wrong
  // one.
  test('a code counts only when the server says so', async () => {
    const check = () => verificationCode({ phone: '1', type: '1', code: '123456' })
    expect(await check()).toBe(true)
    answer({ status: 0, code: 200 })
    expect(await check()).toBe(false)
    answer({ status: 0 })
    expect(await check()).toBe(false)
    answer({ code: 500, message: '系统维护中' })
    await expect(check()).rejects.toMatchObject({ message: '系统维护中' })
    answer({ code: 500 })
    await expect(check()).rejects.toMatchObject({ code: 500 })
    vi.mocked(transfer).mockRejectedValue('offline')
    await expect(check()).rejects.toEqual({ errMsg: 'offline' })
  })
})
