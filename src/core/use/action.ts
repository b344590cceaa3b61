import { ref } from 'vue'
import { givenUp } from '../notices'

/**
 * One at a time: while the action runs, `busy` is true and further taps do nothing. It ends quietly
 * with a look-up that people have given up.
 */
export function useAction<Args extends unknown[], Result>(
  action: (...args: Args) => Result | Promise<Result>,
) {
  const busy = ref(false)

  async function run(...args: Args): Promise<Result | undefined> {
    if (busy.value) return undefined
    busy.value = true
    try {
      return await action(...args)
    } catch (failure) {
      if (failure !== givenUp) throw failure
      return undefined
    } finally {
      busy.value = false
    }
  }

  return { run, busy }
}
