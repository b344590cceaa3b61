import { Buffer } from 'node:buffer'
import type { Stored } from '../world/files'
import type { Exchange } from './weather'

/** Sends a stored file, or the bytes that are asked for: without them no browser seeks in a video. */
export function serveFile(c: Exchange, { type, base64 }: Stored) {
  const bytes = Buffer.from(base64, 'base64')
  const headers = { 'Content-Type': type, 'Accept-Ranges': 'bytes' }
  const [, first, last] = /^bytes=(\d*)-(\d*)$/.exec(c.req.header('Range') ?? '') ?? []
  if (!first && !last) return c.body(bytes, 200, headers)
  const start = first ? Number(first) : Math.max(0, bytes.length - Number(last))
  const end = Math.min(first && last ? Number(last) + 1 : bytes.length, bytes.length)
  if (start >= end) return c.body(null, 416, { 'Content-Range': `bytes */${bytes.length}` })
  return c.body(bytes.subarray(start, end), 206, {
    ...headers,
    'Content-Range': `bytes ${start}-${end - 1}/${bytes.length}`,
  })
}
