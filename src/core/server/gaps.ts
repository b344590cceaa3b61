/** A list may come with `null` among its rows. It is left out here, so that no page has to think of it. */
export function withoutGaps<Value>(value: Value): Value {
  if (Array.isArray(value)) return value.filter((row) => row !== null).map(withoutGaps) as Value
  if (typeof value !== 'object' || !value) return value
  return Object.fromEntries(Object.entries(value).map(([name, one]) => [name, withoutGaps(one)])) as Value
}
