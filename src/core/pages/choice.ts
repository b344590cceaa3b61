import { type FieldName, type StoreFields, sealed, store } from '../store'
import { copy } from '../store/kept'
import { onShow } from './hooks'
import { goBack, trail } from './stack'

/** Where the choice of a picking page lies on its way back. */
export interface HandOver<Chosen> {
  readonly name: string
  read(): Chosen | undefined
  write(chosen: Chosen): void
  clear(): void
}

/** Under a key of the phone's storage. The next family on the phone does not find it. */
export function storedChoice<Chosen>(name: string): HandOver<Chosen> {
  const kept = sealed(localStorage)
  const family = () => store.familyinfo.id
  return {
    name,
    read() {
      const found = kept.get<{ chosen: Chosen; family?: string }>(name)
      return found?.family === family() ? found?.chosen : undefined
    },
    write: (chosen) => kept.set(name, { chosen, family: family() }),
    clear: () => kept.remove(name),
  }
}

/** In a field of the store, which holds `none` while nothing is chosen. */
export function fieldChoice<N extends FieldName>(name: N, none: StoreFields[N]) {
  type Chosen = Exclude<StoreFields[N], ''>
  const write = (item: StoreFields[N]) => store.setState({ type: name, item })
  const read = () => (store.$state as StoreFields)[name]
  return {
    name,
    read: () => (JSON.stringify(read()) === JSON.stringify(none) ? undefined : (read() as Chosen)),
    write,
    clear: () => write(copy(none)),
  } satisfies HandOver<Chosen>
}

/** Pages are made anew by a reload; their place in the stack stays. */
const placeOf = (depth: number) => `${depth} ${trail.value[depth - 1]?.route}`
const addressees = sealed(sessionStorage)
const key = ({ name }: { name: string }) => `choiceFor.${name}`

/** Closes the picking page and hands its choice to the page that opened it. */
export function handBack<Chosen>(choice: HandOver<Chosen>, chosen: Chosen) {
  choice.write(chosen)
  addressees.set(key(choice), placeOf(trail.value.length - 1))
  return goBack()
}

/**
 * Takes what a picking page hands to this page: once, and never what was chosen for another. It is cleared then, unless
 * it `stays` for the pages that follow. Call it before an `onShow` that needs the choice.
 */
export function onChosen<Chosen>(
  choice: HandOver<Chosen>,
  take: (chosen: Chosen) => unknown,
  { stays = false } = {},
) {
  onShow(() => {
    if (addressees.get(key(choice)) !== placeOf(trail.value.length)) return
    addressees.remove(key(choice))
    const chosen = choice.read()
    if (!stays) choice.clear()
    if (chosen !== undefined) take(chosen)
  })
}
