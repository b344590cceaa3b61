import { Capacitor, CapacitorHttp, type HttpOptions } from '@capacitor/core'
import { asBase64, blobOf } from '@/platform/base64'
import { onPhone } from '@/platform/device'
import { fetchBytes, nativeDownload, nativeHeaders, statusFailure } from '@/platform/download'
import { firstDrawing } from '@/platform/firstDrawing'
import type { Headers } from './types'

// A phone sends natively, since the server was built for native clients and lets no browser page in.

interface Outgoing {
  url: string
  headers: Headers
  /** Milliseconds. */
  timeout: number
}

export interface Incoming {
  status: number
  /** Text, or what the phone has parsed already. */
  body: unknown
  /** The server's own time. */
  date?: string | null
}

interface Form extends Outgoing {
  fields: Record<string, string>
  file: { part: string; name: string; bytes: Blob }
  onProgress?: (percent: number) => void
}

async function natively({ timeout, ...request }: HttpOptions & { timeout: number }): Promise<Incoming> {
  const patience = { connectTimeout: timeout, readTimeout: timeout }
  const { status, data, headers } = await CapacitorHttp.request({
    responseType: 'text',
    ...patience,
    ...request,
    headers: { ...request.headers, ...nativeHeaders() },
  })
  const body = Capacitor.getPlatform() === 'ios' ? sortedByName(data) : data
  return { status, body, date: headers?.Date ?? headers?.date }
}

/**
 * An iPhone parses a JSON reply whatever it is asked for, and then names the fields of a record in another order at every
 * start of the app. Where a page shows them one after the other, they at least keep their places.
 */
function sortedByName(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(sortedByName)
  if (typeof value !== 'object' || !value) return value
  const record = value as Record<string, unknown>
  const names = Object.keys(record).sort()
  return Object.fromEntries(names.map((name) => [name, sortedByName(record[name])]))
}

export async function transfer(request: Outgoing & { method: string; body?: string }): Promise<Incoming> {
  await firstDrawing()
  const { url, timeout, body, ...others } = request
  if (onPhone) return natively({ url, timeout, data: body, ...others })
  const patience = new AbortController()
  const timer = setTimeout(() => patience.abort(), timeout)
  try {
    const reply = await fetch(url, { body, ...others, signal: patience.signal })
    return { status: reply.status, body: await reply.text(), date: reply.headers.get('date') }
  } finally {
    clearTimeout(timer)
  }
}

export const transferForm = (form: Form) => (onPhone ? formNatively(form) : formByBrowser(form))

async function formNatively({ url, headers, timeout, fields, file, onProgress }: Form) {
  const texts = Object.entries(fields).map(([key, value]) => ({ key, value, type: 'string' }))
  const contentType = file.bytes.type || 'application/octet-stream'
  const value = await asBase64(file.bytes)
  const reply = await natively({
    url,
    timeout,
    method: 'POST',
    headers: { ...headers, 'Content-Type': 'multipart/form-data' },
    dataType: 'formData',
    data: [...texts, { key: file.part, value, type: 'base64File', fileName: file.name, contentType }],
  })
  onProgress?.(100)
  return reply
}

/** Not by `fetch`, which tells nothing of an upload's progress. */
function formByBrowser({ url, headers, timeout, fields, file, onProgress }: Form) {
  const form = new FormData()
  for (const [name, value] of Object.entries(fields)) form.append(name, value)
  form.append(file.part, file.bytes, file.name)

  return new Promise<Incoming>((resolve, reject) => {
    const request = new XMLHttpRequest()
    request.open('POST', url)
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value)
    request.timeout = timeout
    request.upload.onprogress = ({ loaded, total }) => onProgress?.(Math.floor((100 * loaded) / total))
    request.onload = () => resolve({ status: request.status, body: request.responseText })
    request.onerror = () => reject('no connection')
    request.ontimeout = () => reject('time-out')
    request.send(form)
  })
}

/** A picture of the server or of any other host. A phone hands it over as text: what is large takes `downloadFile`. */
export async function download(url: string): Promise<Blob> {
  if (!onPhone) return fetchBytes(url)
  const { status, data, headers } = await CapacitorHttp.get({ responseType: 'blob', ...nativeDownload(url) })
  if (status !== 200) throw statusFailure(status)
  return blobOf(data, headers['Content-Type'] ?? headers['content-type'])
}
