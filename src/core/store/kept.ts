import { customRef, effectScope, type Ref, ref, toRaw, watch } from 'vue'
import { type FieldName, fieldNames, fields, type StoreFields } from './fields'
import { sealed } from './sealed'

const others = sealed(localStorage)
const drafts = sealed(localStorage, 'drafts')

/** Everything as the last run left it; a field that was never kept, or cannot be read, has its first value. */
export const restore = () =>
  Object.fromEntries(fieldNames.map((name) => [name, kept(name)])) as unknown as StoreFields

/** The fields' watchers outlive the page that happens to use a field first. */
const scope = effectScope(true)

/**
 * A field is read when it is first used, since deciphering all of them would hold up every start. It is written by
 * itself: a keystroke never costs the whole record, and an app that is killed has lost nothing.
 */
function kept(name: FieldName) {
  const key = `store.${name}`
  const { initial, isInMemory, isDraft } = fields[name]
  const storage = isDraft ? drafts : others
  let field: Ref | undefined

  const use = () => {
    if (isInMemory) {
      field = ref(copy(initial))
      return field
    }
    field = ref(storage.get(key) ?? copy(initial))
    watch(
      field,
      (value) => {
        if (isInitial(name, value)) storage.remove(key)
        else storage.set(key, toRaw(value))
      },
      { deep: true },
    )
    return field
  }
  const used = () => field ?? scope.run(use)!

  return customRef(() => ({
    get: () => used().value,
    set: (value) => {
      used().value = value
    },
  }))
}

export const isInitial = (name: FieldName, value: unknown) =>
  JSON.stringify(value) === JSON.stringify(fields[name].initial)

/** First values are shared by every sign-out and must never be changed themselves. */
export const copy = <T>(value: T): T =>
  typeof value === 'object' ? JSON.parse(JSON.stringify(value)) : value
