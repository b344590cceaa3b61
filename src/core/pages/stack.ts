import { computed, nextTick, shallowReactive } from 'vue'
import { onBackground, onForeground } from '@/platform/foreground'
import { events } from '../events'
import { showToast } from '../notices'
import { followPages } from '../notices/waits'
import { carried, readPath } from './query'
import { fetchNeighbours, listsArrived, mayHaveScreen } from './screens'
import { type Query, type Route, type TabRoute, tabRoutes } from './types'

export interface Page {
  readonly id: number
  readonly route: Route
  readonly openedAt: number
  query: Query
  /** See `useSnapshot`. */
  snapshot?: { family?: string; found: object }
  /** A page is built when it is first shown, so a restored stack costs no more than its top page. */
  seen: boolean
  readonly onShow: Set<(query: Query) => void>
  readonly onHide: Set<() => void>
  readonly onBackPress: Set<() => unknown>
}

/** How the page on top came there; decides how it moves in. */
type Move = 'forward' | 'back' | 'tab'

const state = shallowReactive({
  /** From the first page to the one on top. */
  trail: [] as readonly Page[],
  /** Tab pages stay alive while another tab is open. */
  restingTabs: [] as readonly Page[],
  move: 'tab' as Move,
})

export const alivePages = computed(() => [...state.restingTabs, ...state.trail].filter((page) => page.seen))
export const lastMove = computed(() => state.move)
export const trail = computed(() => state.trail)
export const topPage = () => state.trail[state.trail.length - 1]
export const topRoute = () => topPage()?.route

export const routeBelow = () => state.trail[state.trail.length - 2]?.route
export const isPageOpen = (route: Route) => state.trail.some((page) => page.route === route)

export const isTab = (route: Route): route is TabRoute => tabRoutes.some((tab) => tab === route)

let lastId = 0

export function newPage(route: Route, query?: Query): Page {
  return shallowReactive({
    id: ++lastId,
    route,
    openedAt: Date.now(),
    query: carried(query),
    seen: false,
    onShow: new Set<(query: Query) => void>(),
    onHide: new Set<() => void>(),
    onBackPress: new Set<() => unknown>(),
  })
}

/** Every change of the stack passes here: the page left is hidden if it stays alive, the one arrived at is shown. */
export async function change(move: Move, trail: readonly Page[], restingTabs = state.restingTabs) {
  const left = topPage()
  const arrived = trail[trail.length - 1]
  if (!arrived) return
  events.emit('routerPathFrom', left ? `/${left.route}` : '')
  const wasSeen = arrived.seen
  arrived.seen = true
  Object.assign(state, { trail, restingTabs, move })
  followPages(trail.map(({ id }) => id))
  if (left && left !== arrived && [...restingTabs, ...trail].includes(left)) callHooks(left.onHide)
  events.emit('routerPathTo', `/${arrived.route}`)
  fetchNeighbours(arrived.route)
  // Closed pages have unloaded by then, so the page shown again sees what they left behind.
  await nextTick()
  if (wasSeen && left !== arrived && arrived === topPage()) callHooks(arrived.onShow, arrived.query)
}

/** What each hook answers. One that fails keeps neither the others nor the step itself from being taken. */
export const callHooks = <T extends unknown[]>(hooks: Set<(...args: T) => unknown>, ...args: T) =>
  [...hooks].map((hook) => {
    try {
      return hook(...args)
    } catch (error) {
      console.error(error)
      return undefined
    }
  })

function hasScreen(route: Route) {
  if (mayHaveScreen(route)) return true
  console.warn(`No page is attached to ${route} yet`)
  showToast('该功能暂未开放')
  return false
}

// No opening waits for the lists: its page waits, where people see it and can go back. What has no screen closes now.
listsArrived.listen(() => {
  const kept = state.trail.filter((page) => hasScreen(page.route))
  const top = kept[kept.length - 1]
  if (!top) void relaunchHome()
  else if (kept.length < state.trail.length) void change('back', kept)
  else fetchNeighbours(top.route)
})

/** Opens a page on top of the others; a tab page is switched to. */
export async function openPage(route: Route, query?: Query) {
  if (isTab(route)) return switchTab(route, query)
  if (!hasScreen(route)) return
  const page = newPage(route, query)
  if (!isEcho(page)) await change('forward', [...state.trail, page])
}

const soon = 1000

/** Two taps may each have waited for an answer before they open the page: it is opened once. */
function isEcho({ route, query, openedAt }: Page) {
  const top = topPage()
  const isSame = top?.route === route && JSON.stringify(top.query) === JSON.stringify(query)
  return isSame && openedAt - top.openedAt < soon
}

/** Opens a page in place of the one on top. */
export async function replacePage(route: Route, query?: Query) {
  if (isTab(route)) return switchTab(route, query)
  if (hasScreen(route)) await change('forward', [...state.trail.slice(0, -1), newPage(route, query)])
}

type IsOver = (route: Route) => boolean
const outlasting = (isOver: IsOver) => state.trail.filter(({ route }) => !isOver(route))

/** Opens a page on top, and closes those that it makes pointless, wherever they lie. */
export async function supersede(isOver: IsOver, route: Route, query?: Query) {
  if (hasScreen(route)) await change('forward', [...outlasting(isOver), newPage(route, query)])
}

/** Closes pages wherever they lie. */
export async function closePages(isOver: IsOver) {
  const kept = outlasting(isOver)
  if (!kept.length) await relaunchHome()
  else if (kept.length < state.trail.length) await change('back', kept)
}

/** Closes everything and starts again with this page. */
export async function relaunch(route: Route, query?: Query) {
  if (hasScreen(route)) await change('tab', [newPage(route, query)], [])
}

/** Closes what lies above the tabs. A tab that is alive is shown again as it was, with the new query. */
export async function switchTab(route: TabRoute, query?: Query) {
  if (!hasScreen(route)) return
  const tabs = [...state.restingTabs, ...state.trail.slice(0, 1)].filter((page) => isTab(page.route))
  const alive = tabs.find((page) => page.route === route)
  if (alive && query) alive.query = carried(query)
  const resting = tabs.filter((page) => page !== alive)
  await change('tab', [alive ?? newPage(route, query)], resting)
}

/** Home without the advert of a start: anew and alone, or as it was left. */
export const relaunchHome = (query?: Query) =>
  relaunch('pages/index/home', { noloadExecution: 'yes', ...query })
export const switchToHome = () => switchTab('pages/index/home', { noloadExecution: 'yes' })
export const switchToMy = () => switchTab('pages/my/my')

/** Closes pages from the top. Where there is none below, as after a direct address, home opens. */
export async function goBack(pages = 1) {
  const first = state.trail[0]
  if (state.trail.length > 1)
    await change('back', state.trail.slice(0, Math.max(1, state.trail.length - pages)))
  else if (first && !isTab(first.route)) await relaunchHome()
}

/** Closes what lies above a page; where that page is not open, it takes the place of the one on top. */
export async function returnTo(route: Route) {
  const at = state.trail.map((page) => page.route).lastIndexOf(route)
  if (at < 0) await replacePage(route)
  else await change('back', state.trail.slice(0, at + 1))
}

/** Tells the page below that what it lists has changed: it finds `isRefresh` in its query when it is shown again. */
export function refreshBelow() {
  const below = state.trail[state.trail.length - 2]
  if (below) below.query = { ...below.query, isRefresh: '1' }
}

/** Opens a path that came as text; one without a page changes nothing and answers false. */
export function openPath(text: string) {
  const target = readPath(text)
  if (!target) console.warn('No such page:', text.split('?')[0])
  else void openPage(target.route, target.query)
  return Boolean(target && mayHaveScreen(target.route))
}

onForeground(() => {
  const page = topPage()
  if (page) callHooks(page.onShow, page.query)
})
onBackground(() => {
  const page = topPage()
  if (page) callHooks(page.onHide)
})
