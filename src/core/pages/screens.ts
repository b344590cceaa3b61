import { firstDrawing } from '@/platform/firstDrawing'
import { createSignal } from '@/platform/signal'
import type { Pages, Route, Screen } from './types'

interface Attached {
  readonly load: Screen
  readonly props: Record<string, unknown>
  readonly neighbours: readonly Screen[]
}

const attached = new Map<Route, Attached>()

/** The pages of a feature, each loaded when it is first opened. */
export const definePages = (pages: Pages) => pages

export function attachPages(pages: Pages) {
  const entries = Object.entries(pages).map(([route, page]) => {
    const { screen, props } = typeof page === 'function' ? { screen: page, props: {} } : page
    return { route: route as Route, load: screen, props }
  })
  const neighbours = [...new Set(entries.map((entry) => entry.load))]
  for (const { route, load, props } of entries) attached.set(route, { load, props, neighbours })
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
