// @vitest-environment node
import { Filesystem } from '@capacitor/filesystem'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { fetchBytes, readFile } from './download'
import { downloadFile } from './files'

vi.mock('./device', () => ({ onPhone: true }))
vi.mock('@capacitor/filesystem', () => ({
  Directory: {},
  Filesystem: { addListener: async () => ({ remove() {} }), mkdir: async () => {}, downloadFile: vi.fn() },
}))

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** A server that sends one of its three bytes at each of these seconds. */
function serve(seconds: number[]) {
  vi.stubGlobal('fetch', async (_: string, { signal }: { signal: AbortSignal }) => {
    const start = (body: ReadableStreamDefaultController) => {
      signal.onabort = () => body.error(signal.reason)
      for (const [index, second] of seconds.entries()) {
        setTimeout(() => {
          body.enqueue(new Uint8Array(1))
          if (index === 2) body.close()
        }, second * 1000)
      }
    }
    return new Response(new ReadableStream({ start }))
  })
}

it.each([
  ['that is slow takes its time', [59, 118, 177], '3 bytes after 177 s'],
  ['that stops half way ends a minute later', [10, 20], 'failed after 80 s'],
])('a download %s', async (_, seconds, expected) => {
  serve(seconds)
  const start = Date.now()
  const outcome = fetchBytes('https://host/a')
    .then(({ size }) => `${size} bytes`)
    .catch(() => 'failed')
    .then((end) => `${end} after ${(Date.now() - start) / 1000} s`)
  await vi.runAllTimersAsync()
  expect(await outcome).toBe(expected)
})

it('a phone, which would wait for good, is told the same limit', async () => {
  const native = vi.mocked(Filesystem.downloadFile).mockRejectedValue(new Error('timeout'))
  await expect(downloadFile('https://host/a.apk')).rejects.toThrow('timeout')
  expect(native.mock.lastCall?.[0]).toMatchObject({ connectTimeout: 60_000, readTimeout: 60_000 })
})

it('a file that Android does not find is not taken for an empty one', async () => {
  vi.stubGlobal('fetch', async () => new Response('', { status: 404 }))
  await expect(readFile('/data/cut.mp4')).rejects.toThrow('cut.mp4')
})
