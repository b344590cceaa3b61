import { ref, shallowRef } from 'vue'
import { onLoad, onShow } from '@/core/pages'
import { latestOnly, useTimer } from '@/core/use'

/** The server needs so long to note a call that has just ended, and a payment that has just been made. */
const noting = 4000

export interface EndedCall {
  meetingId?: string
  recordId?: string
}

/** What has come of the call of the page's query, asked for whenever the page is shown. The last answer stays meanwhile. */
export function useCallOutcome<Outcome>(find: (call: EndedCall) => Promise<Outcome>) {
  const outcome = shallowRef<Outcome>()
  const state = ref<'asking' | 'failed' | 'answered'>('asking')
  const failure = shallowRef<unknown>()
  const timer = useTimer()
  let call: EndedCall = {}

  const ask = latestOnly(find, (found) => {
    outcome.value = found
    state.value = 'answered'
  })

  function fail(reason?: unknown) {
    failure.value = reason
    state.value = 'failed'
  }

  function askAgain() {
    state.value = 'asking'
    timer.after(noting, () => (call.recordId ? ask(call).catch(fail) : fail()))
  }

  onLoad(({ meetingId, recordId }) => {
    call = { meetingId, recordId }
  })
  onShow(askAgain)

  return { outcome, state, failure, askAgain, renew: () => ask(call) }
}
