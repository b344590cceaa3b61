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

export const screenOf = (route: Route) => attached.get(route)

const whenIdle = window.requestIdleCallback ?? ((run: () => void) => setTimeout(run, 500))

/** Whoever opens one page of a feature often opens its neighbours next: they are fetched while nothing else happens. */
export function fetchNeighbours(route: Route) {
  const waiting = [...(screenOf(route)?.neighbours ?? [])]
  const next = () => {
    const load = waiting.shift()
    load?.().then(() => whenIdle(next), next)
  }
  whenIdle(next)
}
