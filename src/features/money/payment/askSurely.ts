import { pause } from '@/core/use'

/** One odd answer ends no payment: the next one, after so long, has to say the same. */
export const secondThought = 1000

/** For what a page shows of a payment: while that `isSettling`, the end of it is asked for twice. */
export function askSurely<Args extends unknown[], Answer>(
  ask: (...args: Args) => Promise<Answer>,
  isSettling: (answer: Answer) => boolean,
) {
  let wasSettling = false
  return async (...args: Args) => {
    let answer = await ask(...args)
    if (wasSettling && !isSettling(answer)) {
      await pause(secondThought)
      answer = await ask(...args)
    }
    wasSettling = isSettling(answer)
    return answer
  }
}
