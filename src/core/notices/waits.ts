import { computed, type MaybeRefOrGetter, ref, shallowReactive, shallowRef } from 'vue'

export interface LoadingOptions {
  title?: MaybeRefOrGetter<string>
  /** The page takes no taps meanwhile, but for its ways out. */
  mask?: boolean
}

/** A wait belongs to the page on which it began, and is seen nowhere else. */
interface Wait extends Required<LoadingOptions> {
  page: number
  giveUp?: () => void
}

const waits = shallowReactive<Wait[]>([])
const openPages = shallowRef<readonly number[]>([])

/** The id of the page on top. */
export const pageInSight = () => openPages.value[openPages.value.length - 1] ?? 0

/** The page stack tells which pages are open, from the first to the one on top. */
export function followPages(pages: readonly number[]) {
  openPages.value = pages
  for (const wait of [...waits]) if (!pages.includes(wait.page)) wait.giveUp?.()
}

const waitsInSight = computed(() => waits.filter(({ page }) => page === pageInSight()))
export const shownWait = computed(() => waitsInSight.value.slice(-1)[0])
export const isMasked = computed(() => waitsInSight.value.some(({ mask }) => mask))
export const canGiveUp = computed(() => Boolean(shownWait.value?.giveUp))

/** How often people have tapped to wait no longer. */
export const timesGivenUp = ref(0)

export function giveUpWaiting() {
  timesGivenUp.value++
  for (const wait of waitsInSight.value) wait.giveUp?.()
}

function begin({ title = '加载中', mask = true }: LoadingOptions = {}, giveUp?: () => void) {
  const wait: Wait = { page: pageInSight(), title, mask, giveUp }
  waits.push(wait)
  return () => {
    if (waits.includes(wait)) waits.splice(waits.indexOf(wait), 1)
  }
}

/** What a look-up fails with when people have left it. Nobody is told of it. */
export const givenUp = Object.freeze({ errMsg: 'given up' })

/**
 * Waits for a look-up, which changes nothing and can be repeated. People can give it up, and do so by leaving the page:
 * it then fails at once with `givenUp`, so that its button works again.
 */
export async function whileLoading<Result>(job: () => Promise<Result>, options?: LoadingOptions) {
  let end = () => {}
  const leaving = new Promise<never>((_, fail) => {
    end = begin(options, () => fail(givenUp))
  })
  try {
    return await Promise.race([leaving, job()])
  } finally {
    end()
  }
}

/** Waits for what cannot be taken back. People can leave the page, and the job goes on without them. */
export async function whileSending<Result>(job: () => Promise<Result>, options?: LoadingOptions) {
  const end = begin(options)
  try {
    return await job()
  } finally {
    end()
  }
}

/** For `catch` behind a look-up: goes on with `fallback` when it failed, but not when people gave it up. */
export const orElse =
  <Fallback>(fallback: Fallback) =>
  (failure: unknown) => {
    if (failure === givenUp) throw failure
    return fallback
  }

const shownByHand: (() => void)[] = []

/** For a wait that is not one job. It stays until `hideLoading` was called as often as this. */
export const showLoading = (options?: LoadingOptions) => void shownByHand.push(begin(options))
export const hideLoading = () => shownByHand.pop()?.()
