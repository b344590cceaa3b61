import type { Route } from '../../src/core/pages/types'
import { registry } from './registry'

type Links = Record<string, Route | `${Route}?${string}`>

/** The links that features have added to the panel, by what they are about. */
export const pages = registry<(server: string) => Links>('title of pages in the panel')

/** Adds links to the panel for pages to which nothing in the app leads. */
export function panelPages(title: string, links: Links | ((server: string) => Links)) {
  pages.add(title, typeof links === 'function' ? links : () => links)
}
