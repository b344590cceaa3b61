/*
 * Ties the routes of the public records to two shared screens, which learn from their props which
 * kind or which menu to show. The record pages go through `forFamilies`, the two menus through
 * `forEverybody`. The `satisfies` on `pages` demands a route for each `KindName`, so a new kind
 * without a page does not compile.
 */
import { forEverybody, forFamilies, type Route } from '@/core/pages'
import type { KindName } from './kinds'
import type { MenuName } from './menus'

/**
 * The import stands inside a function, so the screen is loaded only when asked for.
 */
const records = (kind: KindName) => ({ screen: () => import('./PublicRecordsPage.vue'), props: { kind } })
const menu = (name: MenuName) => ({ screen: () => import('./PublicMenuPage.vue'), props: { name } })

/** The page of each kind of record. */
const pages = {
  'pages/myPackage/public-routine/account': records('account'),
  'pages/myPackage/public-routine/monthly-examine': records('monthly-examine'),
  'pages/myPackage/public-routine/award-and-punishment': records('award-and-punishment'),
  'pages/myPackage/public-routine/punishment': records('punishment'),
  'pages/myPackage/public-routine/labor-pay': records('labor-pay'),
  'pages/myPackage/public-routine/education': records('education'),
  'pages/myPackage/public-routine/entry-status': records('entry-status'),
} satisfies { [Kind in KindName as `pages/myPackage/public-routine/${Kind}` & Route]: unknown }

export default {
  ...forFamilies({
    ...pages,
  }),
  ...forEverybody({
    'pages/myPackage/public-routine/public-routine': menu('prison'),
    'pages/index/suowgk': menu('institution'),
  }),
}
