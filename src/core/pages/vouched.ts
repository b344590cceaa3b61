import { onLoad, useGoOn } from './hooks'
import { ownSeal } from './query'
import { goBack } from './stack'
import type { Query } from './types'

/** A query by which a page tells the next what it has proved. No push, banner or link can bring one. */
export const vouched = (query: Query): Query => ({ ...query, [ownSeal]: true })

/** `onLoad` for a page that rests on its opener's proof. Opened without it, the page closes or does `otherwise`. */
export function onVouched(
  hook: (query: Readonly<Record<string, string | undefined>>) => unknown,
  otherwise: () => unknown = goBack,
) {
  const goOn = useGoOn()
  onLoad((query) => (query[ownSeal] ? hook(query) : goOn(otherwise)))
}
