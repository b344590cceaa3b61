/** What the simulated phone keeps, in the browser's storage, where it can be looked at. */
export function keptList<Item>(name: string) {
  const key = `simulated-${name}`
  return {
    read: (): Item[] => JSON.parse(localStorage.getItem(key) ?? '[]'),
    write: (items: Item[]) => localStorage.setItem(key, JSON.stringify(items, null, 2)),
  }
}
