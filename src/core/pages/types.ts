import type { Component } from 'vue'
import type { Route } from './routes'

export type { Route }

/** The back key leaves the app on these. */
export const tabRoutes = ['pages/index/home', 'pages/shop/books', 'pages/my/my'] as const satisfies Route[]
export type TabRoute = (typeof tabRoutes)[number]

/** What the app shows in place of a page. */
export interface PageNotices {
  /** It cannot be loaded or drawn. */
  broken(shown: { route: Route; retry: () => void }): unknown
}

/** What an opener hands to a page: plain values, which arrive as texts, and records, which arrive as records. */
export type Query = Readonly<Record<string, unknown>>

/** A screen, loaded when it is first opened; the second form gives one screen its data for this route. */
export type Screen = () => Promise<{ default: Component }>
export type Pages = Partial<Record<Route, Screen | { screen: Screen; props: Record<string, unknown> }>>
