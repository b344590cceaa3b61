import { firstDrawing } from '@/platform/firstDrawing'
import { createSignal } from '@/platform/signal'
import type { Pages, Route, Screen, Screens } from './types'

interface Attached extends NonNullable<Pages[Route]> {
  readonly neighbours: readonly Screen[]
}

const attached = new Map<Route, Attached>()

const pagesOf = (screens: Screens, needsAccount: boolean): Pages =>
  Object.fromEntries(
    Object.entries(screens).map(([route, page]) => [
      route,
      { ...(typeof page === 'function' ? { screen: page, props: {} } : page), needsAccount },
    ]),
  )

/** Pages of a feature that are about a family or act for it. Whoever is not signed in finds the sign-in there. */
export const forFamilies = (screens: Screens) => pagesOf(screens, true)

/** Pages of a feature that also serve people without an account. */
export const forEverybody = (screens: Screens) => pagesOf(screens, false)

export function attachPages(pages: Pages) {
  const entries = Object.entries(pages)
  const neighbours = [...new Set(entries.map(([, { screen }]) => screen))]
  for (const [route, page] of entries) attached.set(route as Route, { ...page, neighbours })
}

/** Fetches the lists of pages that are still missing; nothing once they have arrived. */
let missingLists: (() => Promise<readonly Pages[]>) | undefined
export const listsArrived = createSignal()

/** These lists are fetched after the first drawing, and by every page that is opened while they are missing. */
export function attachLater(lists: () => Promise<readonly Pages[]>) {
  missingLists = lists
  firstDrawing()
    .then(fetchLists)
    .catch(() => console.warn('The lists of pages did not arrive'))
}

async function fetchLists() {
  const lists = await missingLists?.()
  if (!lists || !missingLists) return
  missingLists = undefined
  for (const pages of lists) attachPages(pages)
  listsArrived.raise()
}

/** While lists are missing, any route may. */
export const mayHaveScreen = (route: Route) => attached.has(route) || Boolean(missingLists)

export async function screenOf(route: Route) {
  if (!attached.has(route)) await fetchLists()
  return attached.get(route)
}

const whenIdle = window.requestIdleCallback ?? ((run: () => void) => setTimeout(run, 500))

/** Whoever opens one page of a feature often opens its neighbours next: they are fetched while nothing else happens. */
export function fetchNeighbours(route: Route) {
  const waiting = [...(attached.get(route)?.neighbours ?? [])]
  const next = () => {
    const load = waiting.shift()
    load?.().then(() => whenIdle(next), next)
  }
  whenIdle(next)
}
