import { Capacitor } from '@capacitor/core'

/** Bytes so far and in all; the total is 0 when the server does not tell it. */
export type OnDownload = (received: number, total: number) => void

/** A download fails when nothing has come for so many milliseconds; one that still moves may take any time. */
const standstill = 60_000

/**
 * What the phone's own HTTP has to be told with everything. Android sends a POST again by itself when a connection that
 * it has kept breaks before the reply, so it keeps none. An iPhone keeps replies, and might show a list as it was hours
 * ago.
 */
export const nativeHeaders = (): Record<string, string> =>
  Capacitor.getPlatform() === 'android' ? { Connection: 'close' } : { 'Cache-Control': 'no-cache' }

/** How the phone's own HTTP downloads; it also counts from the last byte. */
export const nativeDownload = (url: string) => ({
  // Before iOS 17 iPhones take no address in which some Chinese letters are encoded and others are not.
  url: new URL(url).href,
  connectTimeout: standstill,
  readTimeout: standstill,
  headers: nativeHeaders(),
})

/** For a download that was answered, but not with the file. */
export const statusFailure = (status: number) =>
  Object.assign(new Error(`Download failed: ${status}`), { status })

/** Downloads by the page itself, as in a browser. */
export async function fetchBytes(url: string, onDownload?: OnDownload): Promise<Blob> {
  const patience = new AbortController()
  let timer: ReturnType<typeof setTimeout> | undefined
  function inTime<Step>(step: Promise<Step>) {
    timer = setTimeout(() => patience.abort(), standstill)
    return step.finally(() => clearTimeout(timer))
  }

  const reply = await inTime(fetch(url, { signal: patience.signal }))
  if (!reply.ok || !reply.body) throw statusFailure(reply.status)
  const total = Number(reply.headers.get('content-length'))
  const reader = reply.body.getReader()
  const parts: BlobPart[] = []
  let received = 0
  for (let piece = await inTime(reader.read()); !piece.done; piece = await inTime(reader.read())) {
    parts.push(piece.value)
    received += piece.value.length
    onDownload?.(received, total)
  }
  return new Blob(parts, { type: reply.headers.get('content-type') ?? '' })
}

/** A file that a native part of the app has written. For one that is missing, Android answers without a byte. */
export async function readFile(path: string): Promise<Blob> {
  const bytes = await (await fetch(Capacitor.convertFileSrc(path))).blob()
  if (!bytes.size) throw new Error(`There is no ${path}`)
  return bytes
}
