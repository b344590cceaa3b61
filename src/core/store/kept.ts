import { type FieldName, fieldNames, fields, type StoreFields } from './fields'
import { sealed } from './sealed'

const storage = sealed(localStorage)
const keyOf = (name: FieldName) => `store.${name}`

/** Everything as the last run left it; a field that was never kept, or cannot be read, has its first value. */
export const restore = () =>
  Object.fromEntries(
    fieldNames.map((name) => [name, storage.get(keyOf(name)) ?? copy(fields[name].initial)]),
  ) as StoreFields

export function keep(name: FieldName, value: unknown) {
  if (JSON.stringify(value) === JSON.stringify(fields[name].initial)) storage.remove(keyOf(name))
  else storage.set(keyOf(name), value)
}

/** First values are shared by every sign-out and must never be changed themselves. */
export const copy = <T>(value: T): T =>
  typeof value === 'object' ? JSON.parse(JSON.stringify(value)) : value
