/**
 * A list may come with `null` among its rows. It is left out here, so that no page has to think of it. In a table each
 * place counts, so a list of lists stays as it is.
 */
export function withoutGaps<Value>(value: Value): Value {
  if (Array.isArray(value)) {
    if (value.some(Array.isArray)) return value
    return value.filter((row) => row !== null).map(withoutGaps) as Value
  }
  if (typeof value !== 'object' || !value) return value
  return Object.fromEntries(Object.entries(value).map(([name, one]) => [name, withoutGaps(one)])) as Value
}
