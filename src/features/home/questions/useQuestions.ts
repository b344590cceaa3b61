import { type Component, ref, shallowRef } from 'vue'
import { wait } from '../start/alive'

export interface Question {
  title: string
  text: string | Component
  left: string
  right: string
  /** Only its buttons answer it. */
  locked?: true
}

/** Answers true for the right button. */
export type Ask = (question: Question) => Promise<boolean>

/** Nervous fingers tap twice: the second tap must not answer the question that follows. */
const pause = 500

/** However many things are to be asked over home, the family sees one question after the other. */
export function useQuestions() {
  const question = shallowRef<Question>()
  const isShown = ref(false)
  let answer = (_: boolean) => {}
  let before: Promise<unknown> = Promise.resolve()

  const show = (next: Question) =>
    new Promise<boolean>((resolve) => {
      question.value = next
      isShown.value = true
      answer = (isYes) => {
        isShown.value = false
        resolve(isYes)
      }
    })

  const ask: Ask = (next) => {
    const answered = before.then(() => show(next))
    before = answered.then(() => wait(pause))
    return answered
  }

  return { question, isShown, ask, answer: (isYes: boolean) => answer(isYes) }
}
