import { strEnc } from './cipher'
import type { Data, UrlSpec } from './types'

const clear = (text: string) => text
const text = (value: unknown) =>
  value === null ? '' : typeof value === 'object' ? JSON.stringify(value) : String(value)

/** A record as `name=value&list[]=one&list[]=two&missing`. */
export function fields(data: object, encipher: (text: string, name: string) => string = clear) {
  const pairs = Object.entries(data).flatMap(([name, value]) => {
    const key = encodeURIComponent(name)
    if (value === undefined) return key
    if (!Array.isArray(value)) return `${key}=${encodeURIComponent(encipher(text(value), name))}`
    return value.map(
      (one) => `${key}[]=${encodeURIComponent(typeof one === 'string' ? encipher(one, '') : text(one))}`,
    )
  })
  return pairs.join('&')
}

export function query(data: Data | undefined, { encrypt, unEncryptKey }: UrlSpec) {
  if (!data || typeof data === 'string') return data || ''
  const encipher = (value: string, name: string) => (unEncryptKey.includes(name) ? value : strEnc(value))
  return fields(data, encrypt === 'true' ? encipher : clear)
}

/** The body's text under its content type. Mode "true" enciphers the field `json` where there is one, else all. */
export function body(data: Data, contentType: string, enciphered: boolean): string {
  if (typeof data === 'string') return enciphered ? strEnc(data) : data
  if (enciphered) {
    const json = 'json' in data && data.json
    if (!json) return strEnc(JSON.stringify(data))
    data = { ...data, json: strEnc(typeof json === 'string' ? json : JSON.stringify(json)) }
  }
  return contentType.includes('json') ? JSON.stringify(data) : fields(data)
}
