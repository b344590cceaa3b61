import { type Component, onScopeDispose, ref, shallowRef, watch } from 'vue'
import { store } from '@/core/store'
import { pause } from '@/core/use'
import { isAnnouncing } from '@/ui'
import { isHomeInSight } from '../start/alive'

/** What comes first. The answer to a tap waits for nothing that is still to come. */
const ranks = ['tap', 'forcedUpdate', 'consent', 'money', 'notice', 'offer'] as const
type Rank = (typeof ranks)[number]

/** Anything that lies over home. */
export interface Question {
  rank: Rank
  /** Takes `show` beside its `props`, and raises `answer`: true for its main button. */
  view: Component
  props?: object
}

export type Ask = (question: Question) => Promise<boolean>

interface Turn {
  question: Question
  /** It ends, unanswered, with the sign-in of the family that it was meant for. */
  family: string | undefined
  answer(isYes: boolean): void
  /** Once it is out of date, it is looked up anew in place of being shown. */
  isOutdated?(): boolean
  renew?(): unknown
}

/** Nervous fingers tap twice: the second tap must not answer the question that follows. */
const pauseBetween = 500
/** So long at most does a look-up keep the place of what it may find. */
const patience = 4000

const isHomeFree = () => isHomeInSight() && !isAnnouncing()

/** However many things are due over home, the family sees one after the other, and none while it is elsewhere. */
export function useQuestions() {
  const current = shallowRef<Turn>()
  const isShown = ref(false)
  const waiting: Turn[] = []
  const expected = new Set<{ rank: Rank }>()
  /** Counts the occasions on which the family may have done something elsewhere. */
  let occasions = 0
  let isPausing = false
  let isOver = false

  const placeOf = ({ rank }: { rank: Rank }) => ranks.indexOf(rank)

  /** The first that waits, unless something of an earlier rank is expected. */
  function takeNext(): Turn | undefined {
    const first = Math.min(...waiting.map(({ question }) => placeOf(question)), ...[...expected].map(placeOf))
    const turn = waiting.find(({ question }) => placeOf(question) === first)
    if (!turn) return undefined
    waiting.splice(waiting.indexOf(turn), 1)
    if (turn.family !== store.familyinfo.id) return takeNext()
    if (!turn.isOutdated?.()) return turn
    turn.renew?.()
    return takeNext()
  }

  function showNext() {
    const turn = !isShown.value && !isPausing && !isOver && isHomeFree() && takeNext()
    if (!turn) return
    current.value = turn
    isShown.value = true
  }

  async function showNextSoon() {
    occasions++
    isPausing = true
    await pause(pauseBetween)
    isPausing = false
    showNext()
  }

  function answer(isYes: boolean) {
    if (!isShown.value) return
    isShown.value = false
    current.value?.answer(isYes)
    void showNextSoon()
  }

  // What a call, a push or the news of a booking has covered comes again, and not under the finger that has led back.
  watch(isHomeFree, (isFree) => {
    if (isFree) return waiting.length ? void showNextSoon() : void occasions++
    if (isShown.value && current.value) waiting.unshift(current.value)
    isShown.value = false
  })
  onScopeDispose(() => {
    isOver = true
  })

  const ask: Ask = (question) =>
    new Promise((answer) => {
      waiting.push({ question, family: store.familyinfo.id, answer })
      showNext()
    })

  /** Nothing of a later rank is shown while `job` may still ask something. */
  function expect<Result>(rank: Rank, job: Promise<Result>) {
    const place = { rank }
    expected.add(place)
    void Promise.race([job.catch(() => {}), pause(patience)]).then(() => {
      expected.delete(place)
      showNext()
    })
    return job
  }

  /**
   * For money that is missing, which may have been paid by the time of its turn: `find` is then asked again. Tells
   * whether it has found anything, and does not wait for the answer.
   */
  function remind(find: () => Promise<Question | undefined>, answer: Turn['answer']): Promise<boolean> {
    const family = store.familyinfo.id
    const asked = occasions
    const isOutdated = () => asked !== occasions
    const renew = () =>
      remind(find, answer).catch((failure) => console.warn('A reminder is dropped', failure))
    const lookUp = find().then((question) => {
      if (question) waiting.push({ question, family, answer, isOutdated, renew })
      showNext()
      return Boolean(question)
    })
    return expect('money', lookUp)
  }

  return { current, isShown, answer, ask, expect, remind }
}

export type Questions = ReturnType<typeof useQuestions>
