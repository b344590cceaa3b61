import type { Component } from 'vue'
import type { routes } from './routes'

export interface RouteSettings {
  readonly title?: string
  /** One of the three tabs; the back key leaves the app there. */
  readonly tab?: true
}

/** A route of the table; anything else does not compile. */
export type Route = keyof typeof routes
export type TabRoute = 'pages/index/home' | 'pages/shop/books' | 'pages/my/my'

/** What an opener hands to a page: plain values, which arrive as texts, and records, which arrive as records. */
export type Query = Readonly<Record<string, unknown>>

/** A screen, loaded when it is first opened; the second form gives one screen its data for this route. */
export type Screen = () => Promise<{ default: Component }>
export type Pages = Partial<Record<Route, Screen | { screen: Screen; props: Record<string, unknown> }>>
