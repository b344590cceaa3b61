import { inject } from 'vue'
import { onLoad, pageKey, useGoOn } from './hooks'
import { ownSeal } from './query'
import type { Query } from './types'

/** A query by which a page tells the next what it has proved. No push, banner or link can bring one. */
export const vouched = (query?: Query): Query => ({ ...query, [ownSeal]: true })

export const useIsVouched = () => Boolean(inject(pageKey)?.query[ownSeal])

/** `onLoad` for what only the app itself may say, a title perhaps. A page that says nothing else is a `vouchedPage`. */
export function onVouched(
  hook: (query: Readonly<Record<string, string | undefined>>) => unknown,
  otherwise = () => {},
) {
  const goOn = useGoOn()
  onLoad((query) => (query[ownSeal] ? hook(query) : goOn(otherwise)))
}
