import { ref } from 'vue'

/** One at a time: while the action runs, `busy` is true and further taps do nothing. */
export function useAction<Args extends unknown[], Result>(
  action: (...args: Args) => Result | Promise<Result>,
) {
  const busy = ref(false)

  async function run(...args: Args): Promise<Result | undefined> {
    if (busy.value) return undefined
    busy.value = true
    try {
      return await action(...args)
    } finally {
      busy.value = false
    }
  }

  return { run, busy }
}
