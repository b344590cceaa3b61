import { isCallScreen } from './callScreens'
import type { Query, Route } from './types'

/** Plain values arrive as texts, records as copies of themselves; what is missing does not arrive. */
export function carried(query: Query = {}): Query {
  const entries = Object.entries(query).filter(([, value]) => value !== undefined && value !== null)
  return Object.fromEntries(
    entries.map(([name, value]) => [
      name,
      typeof value === 'object' ? JSON.parse(JSON.stringify(value)) : String(value),
    ]),
  )
}

/** Whether a page stands behind it shows when it is opened. */
const looksLikeRoute = (text: string): text is Route => /^(pages|components)\/[\w/-]+$/.test(text)

/** Marks a query as the app's own; it is taken out of every path that comes as text. */
export const ownSeal = 'vouched'

/**
 * Reads a path such as "/pages/index/wangye?src=…", as pushes, banners and the address bar bring it: it brings texts,
 * and no records. None of them can pretend that a call rings.
 */
export function readPath(text: string): { route: Route; query: Query } | undefined {
  const cut = text.indexOf('?')
  const route = (cut < 0 ? text : text.slice(0, cut)).trim().replace(/^\/+/, '')
  if (!looksLikeRoute(route) || isCallScreen(route)) return undefined
  const pairs =
    cut < 0 ? [] : [...new URLSearchParams(text.slice(cut + 1))].filter(([name]) => name !== ownSeal)
  return { route, query: Object.fromEntries(pairs) }
}
