import { type InjectionKey, inject, onBeforeMount, onMounted, onUnmounted, watch } from 'vue'
import { store } from '../store'
import { usePaneShown } from './pane'
import { type Page, topPage } from './stack'
import type { Query } from './types'

export const pageKey: InjectionKey<Page> = Symbol('page')
export const scrollKey: InjectionKey<Scrolling> = Symbol('scroll')

type Refresh = () => unknown

export interface Scrolling {
  onRefresh: Set<Refresh>
  onBottom: Set<() => unknown>
  top(): number
  moveTo(top: number): void
}

function injected<T>(key: InjectionKey<T>) {
  const found = inject(key)
  if (!found) throw new Error('Page hooks are called while a page is set up')
  return found
}

/** A hook in a hidden tab of its page is not called. */
function whileMounted<T>(hooks: Set<T>, hook: T) {
  const pane = usePaneShown()
  watch(
    () => pane.value,
    (isShown) => (isShown ? hooks.add(hook) : hooks.delete(hook)),
    { immediate: true },
  )
  onUnmounted(() => hooks.delete(hook))
}

/** For the tab in which the caller is set up, while its page is on top. */
function onPaneChange(to: boolean, hook: () => void) {
  const page = injected(pageKey)
  const pane = usePaneShown()
  watch(
    () => pane.value,
    (isShown) => isShown === to && page === topPage() && hook(),
    { flush: 'post' },
  )
}

/** Once, before the page is drawn, with what its opener handed over. When it fails, the page says that it is broken. */
export function onLoad<Q extends Query = Readonly<Record<string, string | undefined>>>(
  hook: (query: Q) => unknown,
) {
  const page = injected(pageKey)
  onBeforeMount(() => hook(page.query as Q))
}

/**
 * What the pages before have left in the store, as it stood when this page opened. Others that are opened on top may
 * write the same fields, and a reload must not bring theirs. What the page changes in it outlives a reload, too, but
 * not another account's sign-in: what a visitor has begun is the family's that signs in meanwhile.
 */
export function useSnapshot<Found extends object>(read: () => Found) {
  const page = injected(pageKey)
  const family = store.familyinfo.id
  if (!page.snapshot || page.snapshot.family !== family) page.snapshot = { family, found: read() }
  const { snapshot } = page
  watch(
    () => store.familyinfo.id,
    (id) => {
      snapshot.family ||= id
    },
  )
  return snapshot.found as Found
}

/** Each time the page comes to the top, and when the app returns to the foreground. */
export function onShow<Q extends Query = Readonly<Record<string, string | undefined>>>(
  hook: (query: Q) => unknown,
) {
  const page = injected(pageKey)
  const run = (query: Query) => void hook(query as Q)
  whileMounted(page.onShow, run)
  const isInSight = useInSight()
  onMounted(() => isInSight() && run(page.query))
  onPaneChange(true, () => run(page.query))
}

/** Each time another page covers it, and when the app goes to the background; not when the page is closed. */
export function onHide(hook: () => unknown) {
  whileMounted(injected(pageKey).onHide, () => void hook())
  onPaneChange(false, hook)
}

export const onUnload = (hook: () => unknown) => onUnmounted(() => void hook())

/**
 * For what follows an answer, such as opening the next page. `goOn(step)` takes the step while people see the page; when
 * something lies over it, a call perhaps, once they are back; and never after they have left it.
 */
export function useGoOn() {
  const isInSight = useInSight()
  let waiting: (() => unknown) | undefined
  onShow(() => {
    const step = waiting
    waiting = undefined
    return step?.()
  })
  return async (step: () => unknown) => {
    if (isInSight()) await step()
    else waiting = step
  }
}

/** Tells, whenever it is asked, whether this is the page on top, and the tab that it shows. */
export function useInSight() {
  const page = injected(pageKey)
  const pane = usePaneShown()
  return () => page === topPage() && pane.value
}

/** A hook that answers true keeps the page open. */
export const onBackPress = (hook: () => unknown) => whileMounted(injected(pageKey).onBackPress, hook)

/** The pull-down indicator stays until the hook's promise has settled. */
export const onPullDownRefresh = (hook: Refresh) => whileMounted(injected(scrollKey).onRefresh, hook)

export const onReachBottom = (hook: () => unknown) => whileMounted(injected(scrollKey).onBottom, hook)

/** Moves the page to its beginning. */
export const useToTop = () => {
  const { moveTo } = injected(scrollKey)
  return () => moveTo(0)
}
