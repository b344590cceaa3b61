import { ports, services } from '../../src/core/server/endpoints'
import type { OwnEndpoints } from '../../src/core/server/types'
import type { Operation, Operations } from './operations'
import { registry } from './registry'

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
const addresses = registry<string>('endpoint')

type Entry =
  string | { url: string; encrypt?: string; unEncryptKey?: readonly string[]; port?: string | null }

function addEndpoint(key: string, entry: Entry, usualPort: string | null) {
  const {
    url,
    encrypt,
    unEncryptKey = [],
    port = usualPort,
  } = typeof entry === 'string' ? { url: entry } : entry
  const address = addressOf((port ?? 'unit/') + url)
  const known = endpoints.get(address)
  addresses.add(key, address)
  endpoints.set(address, {
    keys: [...(known?.keys ?? []), key],
    encrypt: encrypt || known?.encrypt || '',
    clear: unEncryptKey,
  })
}

for (const [group, service] of Object.entries(services)) {
  for (const [name, entry] of Object.entries<Entry>(service.endpoints)) {
    addEndpoint(group === 'older' && addresses.get(name) ? `older.${name}` : name, entry, service.port)
  }
}

/** Makes known what a feature calls beyond the tables. */
export function addEndpoints(own: OwnEndpoints) {
  for (const [key, entry] of Object.entries(own)) addEndpoint(key, entry, ports.http5)
}

/** All operations by address. Keys that share a path share one handler, so a second one is among the `faults`. */
export function byAddress(features: Record<string, Operations | undefined>) {
  const handlers = new Map<string, Operation>()
  const owners = new Map<string, string>()
  const faults: string[] = []
  for (const [file, table = {}] of Object.entries(features)) {
    for (const [key, operation] of Object.entries(table)) {
      const address = addresses.get(key)
      const owner = `${key} in ${file}`
      if (!address) faults.push(`${owner} is the key of no endpoint`)
      else if (owners.has(address)) faults.push(`${owner} answers the same address as ${owners.get(address)}`)
      else {
        handlers.set(address, operation)
        owners.set(address, owner)
      }
    }
  }
  return { handlers, faults }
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
