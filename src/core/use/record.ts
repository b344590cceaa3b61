import { ref, shallowRef } from 'vue'
import { type LoadingOptions, whileLoading } from '../notices'
import { messageOf, tellFailure } from '../server'
import { latestOnly } from './latest'

type RecordState = 'loading' | 'failed' | 'ready'

interface Manner {
  /** Said of a failure for which the server has no words. */
  otherwise?: string
  /** Shows the wait box while it loads; otherwise the page shows the wait in the record's place. */
  waiting?: LoadingOptions
}

/**
 * Something that a page loads: `load(…)` asks for it, `retry` asks the same again. What is shown stays until the next
 * one is there, also when that fails; a failure is then told in passing.
 */
export function useRecord<Shown, Args extends unknown[] = []>(
  find: (...args: Args) => Promise<Shown>,
  { otherwise, waiting }: Manner = {},
) {
  const record = shallowRef<Shown>()
  const state = ref<RecordState>('loading')
  /** Why there is nothing to show. */
  const failure = ref('')
  let wish = [] as unknown[] as Args

  const ask = latestOnly(find, (found) => {
    record.value = found
    state.value = 'ready'
  })

  async function load(...args: Args) {
    wish = args
    if (state.value === 'failed') state.value = 'loading'
    try {
      await (waiting ? whileLoading(() => ask(...args), waiting) : ask(...args))
    } catch (reason) {
      if (state.value === 'ready') return tellFailure(reason, otherwise)
      failure.value = messageOf(reason, otherwise)
      state.value = 'failed'
    }
  }

  /** For a new wish under which the old record would mislead. */
  function clear() {
    record.value = undefined
    state.value = 'loading'
  }

  return { record, state, failure, load, retry: () => load(...wish), clear, hasWaitBox: Boolean(waiting) }
}

export type LoadedRecord<Shown> = Pick<
  ReturnType<typeof useRecord<Shown>>,
  'record' | 'state' | 'failure' | 'retry' | 'hasWaitBox'
>
