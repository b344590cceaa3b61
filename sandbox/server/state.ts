import { registry } from './registry'

/** Kept on the global object, so that an edited operation finds the world as it was. */
const holder = globalThis as { sandboxWorld?: Map<string, object> }
holder.sandboxWorld ??= new Map()
const world = holder.sandboxWorld

/** What makes the first day, in the order of loading: a file comes after those that it imports. */
const beginnings = registry<() => void>('part of the world')

/**
 * A part of the world, declared by the feature that needs it. It fills itself from its seed and is the same list or
 * record for as long as the server runs; `reset` puts the seed back into it.
 */
export function state<T extends object>(name: string, seed: () => T): T {
  const value = (world.get(name) as T | undefined) ?? seed()
  beginnings.add(name, () => refill(value, seed()))
  world.set(name, value)
  return value
}

/** Adds to parts that others have declared: once now, and again after every `reset`. */
export function onFirstDay(name: string, add: () => void) {
  beginnings.add(name, add)
  if (world.has(name)) return
  world.set(name, {})
  add()
}

export function reset() {
  for (const name of world.keys()) if (!beginnings.get(name)) world.delete(name)
  for (const begin of beginnings.all()) begin()
}

/** A part as it stands now, for the panel and for tests that look behind the app. */
export const look = (name: string) => world.get(name)

function refill(value: object, seed: object) {
  if (Array.isArray(value)) {
    value.splice(0, value.length, ...(seed as unknown[]))
    return
  }
  for (const key of Object.keys(value)) delete (value as Record<string, unknown>)[key]
  Object.assign(value, seed)
}
