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
 * The address of a web page may stand in its path as it is. It has a query and an encoding of its own, and ends with the
 * path or where the page's title begins.
 */
const bareAddress = /([?&]src=)(https?:\/\/.*?)(?=&biaoti=|$)/i

/**
 * Reads a path such as "/pages/index/wangye?src=…", as pushes, banners and the address bar bring it: it brings texts,
 * and no records. None of them can pretend that a call rings.
 */
export function readPath(path: string): { route: Route; query: Query } | undefined {
  const text = path.replace(bareAddress, (_, name, address) => name + encodeURIComponent(address))
  const cut = text.indexOf('?')
  const route = (cut < 0 ? text : text.slice(0, cut)).trim().replace(/^\/+/, '')
  if (!looksLikeRoute(route) || isCallScreen(route)) return undefined
  const { [ownSeal]: _, ...query } = Object.fromEntries(
    new URLSearchParams(cut < 0 ? '' : text.slice(cut + 1).replace(/\+/g, '%2B')),
  )
  return { route, query }
}
