// @vitest-environment happy-dom
import { Capacitor, CapacitorHttp } from '@capacitor/core'
import { beforeEach, expect, test, vi } from 'vitest'
import { download, transfer, transferForm } from './transport'

vi.mock('@/platform/device', () => ({ onPhone: true }))
vi.mock('@capacitor/core', () => ({
  Capacitor: { getPlatform: vi.fn(() => 'android') },
  CapacitorHttp: { request: vi.fn(), get: vi.fn() },
}))

const native = vi.mocked(CapacitorHttp)
const reply = (data: unknown, headers: Record<string, string> = {}) => ({
  status: 200,
  data,
  headers,
  url: '',
})

beforeEach(() => {
  vi.stubGlobal('fetch', () => expect.fail('a phone must not send from its page'))
  native.request.mockResolvedValue(reply({ status: 1 }, { Date: 'now' }))
})

test('a phone sends natively, with the text as it is', async () => {
  const request = { url: 'https://host:1/a', method: 'POST', headers: { a: 'b' }, timeout: 5 }
  expect(await transfer({ ...request, body: '{"a":1}' })).toEqual({
    status: 200,
    body: { status: 1 },
    date: 'now',
  })
  expect(native.request.mock.lastCall?.[0]).toMatchObject({
    data: '{"a":1}',
    readTimeout: 5,
    headers: { a: 'b', Connection: 'close' },
  })
})

test('an iPhone, which mixes up the fields of a record, asks anew and has them in one order', async () => {
  vi.mocked(Capacitor.getPlatform).mockReturnValueOnce('ios').mockReturnValueOnce('ios')
  native.request.mockResolvedValue(
    reply({ status: 1, result: { south: [{ name: '广东', mapid: '44' }], east: null } }),
  )
  const { body } = await transfer({ url: 'https://host/a', method: 'GET', headers: {}, timeout: 5 })
  expect(JSON.stringify(body)).toBe(
    '{"result":{"east":null,"south":[{"mapid":"44","name":"广东"}]},"status":1}',
  )
  expect(native.request.mock.lastCall?.[0].headers).toEqual({ 'Cache-Control': 'no-cache' })
})

test('a phone uploads a file whole, beside the fields of its form', async () => {
  const bytes = new Blob(['家书'], { type: 'text/plain' })
  const file = { part: 'file', name: 'letter.txt', bytes }
  const onProgress = vi.fn()
  await transferForm({ url: 'u', headers: {}, timeout: 5, fields: { type: 'letter' }, file, onProgress })
  const { dataType, data } = native.request.mock.lastCall![0]
  expect(dataType).toBe('formData')
  expect(data).toMatchObject([
    { key: 'type', value: 'letter', type: 'string' },
    { key: 'file', type: 'base64File', fileName: 'letter.txt', contentType: 'text/plain' },
  ])
  expect(Buffer.from(data[1].value, 'base64').toString()).toBe('家书')
  expect(onProgress).toHaveBeenCalledWith(100)
})

const letter = '家书'.repeat(20)
const inOneLine = Buffer.from(letter).toString('base64')

test.each([
  ['an iPhone', inOneLine, 'content-type'],
  ['another phone', inOneLine.replace(/.{76}/g, '$&\n'), 'Content-Type'],
])('%s downloads natively; a missing file is a failure', async (_, base64, header) => {
  native.get.mockResolvedValue(reply(base64, { [header]: 'image/png' }))
  const file = await download('https://host/家%20书.png')
  expect(await file.text()).toBe(letter)
  expect(file.type).toBe('image/png')
  expect(native.get.mock.lastCall?.[0]).toMatchObject({
    url: 'https://host/%E5%AE%B6%20%E4%B9%A6.png',
    connectTimeout: 60_000,
    readTimeout: 60_000,
  })
  native.get.mockResolvedValue({ ...reply(''), status: 404 })
  await expect(download('https://host/a.png')).rejects.toThrow('404')
})
