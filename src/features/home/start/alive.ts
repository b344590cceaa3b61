import { onUnload, topRoute } from '@/core/pages'

/** Ends with the page. */
export function usePageLife() {
  const life = new AbortController()
  onUnload(() => life.abort())
  return life.signal
}

/** Behind an `await` of it nothing runs once the page is gone. */
export const alive = <T>(page: AbortSignal, work: T | Promise<T>) =>
  new Promise<T>((resolve, reject) => {
    Promise.resolve(work).then(
      (answer) => page.aborted || resolve(answer),
      (failure) => page.aborted || reject(failure),
    )
  })

/** Home's start goes on beneath other pages, but says nothing there. */
export const isHomeInSight = () => topRoute() === 'pages/index/home'
