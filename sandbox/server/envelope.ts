import { strDec, strEnc } from '../../src/core/server/cipher'
import type { Data, Reply } from './operations'

const isCipher = (text: string) => text.length % 16 === 0 && /^[0-9A-FZ]+$/.test(text)
const decipher = (text: string) => (isCipher(text) ? strDec(text) : text)
const isRecord = (value: unknown): value is Data =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

function parsed(text: string) {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/** Query values as the app writes them: URI-encoded, lists as `name[]`, and a plus sign is a plus sign. */
function readQuery(query: string, clear: (text: string, name: string) => string) {
  const data: Data = {}
  for (const pair of query.split('&').filter(Boolean)) {
    const [name = '', ...rest] = pair.split('=')
    const key = decodeURIComponent(name)
    const value = clear(decodeURIComponent(rest.join('=')), key)
    if (key.endsWith('[]')) {
      const list = key.slice(0, -2)
      data[list] = [...(data[list] ?? []), value]
    } else data[key] = value
  }
  return data
}

function readBody(text: string): Data {
  const body = parsed(text)
  if (isRecord(body)) return body
  return body === undefined ? Object.fromEntries(new URLSearchParams(text)) : { body }
}

interface Mode {
  encrypt: string
  /** Query names that are never enciphered. */
  clear: readonly string[]
}

/** Everything that a request carries, deciphered and laid into one record. */
export async function readData(request: Request, { encrypt, clear }: Mode) {
  const secret = encrypt === 'true'
  const files: File[] = []
  const query = new URL(request.url).search.slice(1)
  const data = readQuery(query, (text, name) =>
    secret && name !== 'action' && !clear.includes(name) ? decipher(text) : text,
  )
  if (request.headers.get('content-type')?.startsWith('multipart/')) {
    for (const [name, part] of await request.formData()) {
      if (typeof part === 'string') data[name] = part
      else files.push(part)
    }
  } else {
    const text = await request.text()
    Object.assign(data, text && readBody(secret ? decipher(text) : text))
  }
  if (typeof data.json === 'string') data.json = parsed(secret ? decipher(data.json) : data.json) ?? data.json
  if (isRecord(data.json)) {
    const { json, ...others } = data
    return { data: { ...others, ...json } as Data, files }
  }
  return { data, files }
}

/** The reply as it travels: in mode "true" its result is a cipher text. */
export function sealed(reply: Reply, encrypt: string): Reply {
  const { result } = reply
  return encrypt === 'true' && result ? { ...reply, result: strEnc(JSON.stringify(result)) } : reply
}
