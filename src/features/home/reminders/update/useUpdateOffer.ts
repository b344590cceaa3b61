import { findNewVersion, useUpdate } from '@/features/update'
import { type Home, unnoticed } from '../home'
import UpdateQuestion from './UpdateQuestion.vue'

/** Looks for a new version, and says nothing when there is none. Answers how to ask whether one is on offer. */
export function useUpdateOffer({ own, ask, expect }: Home) {
  const update = useUpdate()

  async function look() {
    // What the home before this one has offered still holds, and must not wait for an answer that may not come.
    const version = update.state.offered ?? (await own(findNewVersion()))
    update.state.offered = version
    if (!version) return
    void ask({ rank: version.isForced ? 'forcedUpdate' : 'notice', view: UpdateQuestion, props: { update } })
  }
  expect('forcedUpdate', look()).catch(unnoticed)

  return () => Boolean(update.state.offered)
}
