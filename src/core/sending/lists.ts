import { isRefusal, isRefusedByCode } from '../server'

/** Some services refuse a list while it is empty. A `code` alone may say anything. */
export const mayMeanEmpty = (failure: unknown) => isRefusal(failure) && !isRefusedByCode(failure)

/** For `catch`. */
export function orEmpty(failure: unknown): [] {
  if (mayMeanEmpty(failure)) return []
  throw failure
}

/** The records of several lists. A service that answers some of them has refused the others for being empty. */
export async function joinLists<Made>(lists: Promise<Made[]>[]) {
  const refusals: unknown[] = []
  const found = await Promise.all(
    lists.map((list) =>
      list.catch((failure) => {
        refusals.push(failure)
        return orEmpty(failure)
      }),
    ),
  )
  if (refusals.length === lists.length) throw refusals[0]
  return found.flat()
}
