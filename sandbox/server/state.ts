interface Part {
  value: object
  seed: () => object
}

/** Kept on the global object, so that an edited operation finds the world as it was. */
const holder = globalThis as { sandboxWorld?: Map<string, Part> }
holder.sandboxWorld ??= new Map()
const world = holder.sandboxWorld

/**
 * A part of the world, declared by the feature that needs it. It fills itself from its seed and is the same list or
 * record for as long as the server runs; `reset` puts the seed back into it.
 */
export function state<T extends object>(name: string, seed: () => T): T {
  const known = world.get(name)
  if (known) {
    known.seed = seed
    return known.value as T
  }
  const value = seed()
  world.set(name, { value, seed })
  return value
}

export function reset() {
  for (const { value, seed } of world.values()) refill(value, seed())
}

/** A part as it stands now, for the panel and for tests that look behind the app. */
export const look = (name: string) => world.get(name)?.value

function refill(value: object, seed: object) {
  if (Array.isArray(value)) {
    value.splice(0, value.length, ...(seed as unknown[]))
    return
  }
  for (const key of Object.keys(value)) delete (value as Record<string, unknown>)[key]
  Object.assign(value, seed)
}
