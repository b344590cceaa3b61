/** A burst of calls runs `fn` once, with the last call's arguments, when it has been quiet for `wait` milliseconds. */
export function _debounce<This, Args extends unknown[]>(fn: (this: This, ...args: Args) => void, wait = 300) {
  let timer: ReturnType<typeof setTimeout> | undefined
  return function (this: This, ...args: Args) {
    clearTimeout(timer)
    timer = setTimeout(() => fn.apply(this, args), wait)
  }
}
