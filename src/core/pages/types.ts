import type { Component } from 'vue'
import type { Route } from './routes'

export type { Route }

/** The back key leaves the app on these. */
export const tabRoutes = ['pages/index/home', 'pages/shop/books', 'pages/my/my'] as const satisfies Route[]
export type TabRoute = (typeof tabRoutes)[number]

/** What the app shows in place of a page. */
export interface PageNotices {
  /** It is a family's, and nobody is signed in. */
  signedOut(): unknown
  /** It cannot be loaded or drawn. */
  broken(shown: { route: Route; retry: () => void }): unknown
}

/** What an opener hands to a page: plain values, which arrive as texts, and records, which arrive as records. */
export type Query = Readonly<Record<string, unknown>>

/** Loaded when it is first opened. */
export type Screen = () => Promise<{ default: Component }>
interface ScreenWithData {
  screen: Screen
  props: Record<string, unknown>
}
/** The screen of each route; the second form gives it its data for this one. */
export type Screens = Partial<Record<Route, Screen | ScreenWithData>>
export type Pages = Partial<Record<Route, ScreenWithData & { needsAccount: boolean }>>
