import { services } from '../../src/core/server/endpoints'
import type { Operation, OperationKey, Operations } from './operations'

/** Any spelling of an address in one form: single slashes, and of the query only `action`. */
export function addressOf(text: string) {
  const [path = '', query] = text.replace(/\/{2,}/g, '/').split('?')
  const action = new URLSearchParams(query).get('action')
  return path.replace(/\/$/, '') + (action ? `?action=${action}` : '')
}

interface Endpoint {
  keys: string[]
  encrypt: string
  clear: readonly string[]
}

const endpoints = new Map<string, Endpoint>()
const addresses = new Map<string, string>()

for (const [group, service] of Object.entries(services)) {
  for (const [name, entry] of Object.entries(service.endpoints)) {
    const spec: { url: string; encrypt?: string; unEncryptKey?: string[] } =
      typeof entry === 'string' ? { url: entry } : entry
    const key = group === 'older' && addresses.has(name) ? `older.${name}` : name
    const address = addressOf((service.port ?? 'unit/') + spec.url)
    const known = endpoints.get(address)
    addresses.set(key, address)
    endpoints.set(address, {
      keys: [...(known?.keys ?? []), key],
      encrypt: spec.encrypt || known?.encrypt || '',
      clear: spec.unEncryptKey ?? [],
    })
  }
}

/** All operations by address. Keys that share a path share one handler, so a second one is a mistake. */
export function byAddress(features: Record<string, Operations | undefined>) {
  const handlers = new Map<string, Operation>()
  const owners = new Map<string, string>()
  for (const [file, table = {}] of Object.entries(features)) {
    for (const [key, operation] of Object.entries(table)) {
      const address = addresses.get(key as OperationKey) ?? addressOf(key)
      if (handlers.has(address)) {
        console.warn(`[sandbox] ${key} in ${file} answers the same address as ${owners.get(address)}`)
      }
      handlers.set(address, operation as Operation)
      owners.set(address, `${key} in ${file}`)
    }
  }
  return handlers
}

/**
 * The spellings under which an address may be known, the closest first: with its action, without it, and without the
 * value that a caller appended to the path. A unit's own server also knows the older form services.
 */
export function spellings(address: string) {
  const path = address.split('?')[0] ?? ''
  const parent = path.slice(0, path.lastIndexOf('/'))
  const own = [
    { address, id: undefined },
    { address: path, id: undefined },
    { address: parent, id: path.slice(parent.length + 1) },
  ]
  return address.startsWith('unit/')
    ? [...own, { address: address.replace('unit/', '8643/'), id: undefined }]
    : own
}

export const endpointAt = (address: string) => endpoints.get(address)
