/** Things that features bring, by their keys. A key that comes twice is a mistake: the second file does not load. */
export function registry<T>(what: string) {
  const entries = new Map<string, T>()
  function add(key: string, entry: T) {
    if (entries.has(key)) throw new Error(`The ${what} "${key}" is registered twice`)
    entries.set(key, entry)
  }
  return {
    add,
    addAll(table: Record<string, T>) {
      for (const [key, entry] of Object.entries(table)) add(key, entry)
    },
    get: (key: string | number) => entries.get(String(key)),
    keys: () => [...entries.keys()],
    entries: () => [...entries],
    all: () => [...entries.values()],
  }
}
