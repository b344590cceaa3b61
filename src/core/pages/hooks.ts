import { type InjectionKey, inject, onBeforeMount, onMounted, onUnmounted } from 'vue'
import { type Page, topPage } from './stack'
import type { Query } from './types'

export const pageKey: InjectionKey<Page> = Symbol('page')
export const scrollKey: InjectionKey<{ onRefresh: Set<Refresh>; onBottom: Set<() => unknown> }> =
  Symbol('scroll')

type Refresh = () => unknown

function injected<T>(key: InjectionKey<T>) {
  const found = inject(key)
  if (!found) throw new Error('Page hooks are called while a page is set up')
  return found
}

function whileMounted<T>(hooks: Set<T>, hook: T) {
  hooks.add(hook)
  onUnmounted(() => hooks.delete(hook))
}

/** Once, before the page is drawn, with what its opener handed over. */
export function onLoad<Q extends Query = Readonly<Record<string, string | undefined>>>(
  hook: (query: Q) => unknown,
) {
  const page = injected(pageKey)
  onBeforeMount(() => void hook(page.query as Q))
}

/** Each time the page comes to the top, and when the app returns to the foreground. */
export function onShow<Q extends Query = Readonly<Record<string, string | undefined>>>(
  hook: (query: Q) => unknown,
) {
  const page = injected(pageKey)
  const run = (query: Query) => void hook(query as Q)
  whileMounted(page.onShow, run)
  onMounted(() => page === topPage() && run(page.query))
}

/** Each time another page covers it, and when the app goes to the background; not when the page is closed. */
export const onHide = (hook: () => unknown) => whileMounted(injected(pageKey).onHide, () => void hook())

export const onUnload = (hook: () => unknown) => onUnmounted(() => void hook())

/**
 * For what follows an answer, such as opening the next page. `goOn(step)` takes the step while people see the page; when
 * something lies over it, a call perhaps, once they are back; and never after they have left it.
 */
export function useGoOn() {
  const page = injected(pageKey)
  let waiting: (() => unknown) | undefined
  onShow(() => {
    const step = waiting
    waiting = undefined
    return step?.()
  })
  return async (step: () => unknown) => {
    if (page === topPage()) await step()
    else waiting = step
  }
}

/** Tells, whenever it is asked, whether this is the page on top. */
export function useInSight() {
  const page = injected(pageKey)
  return () => page === topPage()
}

/** A hook that answers true keeps the page open. */
export const onBackPress = (hook: () => unknown) => whileMounted(injected(pageKey).onBackPress, hook)

/** The pull-down indicator stays until the hook's promise has settled. */
export const onPullDownRefresh = (hook: Refresh) => whileMounted(injected(scrollKey).onRefresh, hook)

export const onReachBottom = (hook: () => unknown) => whileMounted(injected(scrollKey).onBottom, hook)
