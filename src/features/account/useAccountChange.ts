import { givenUp, whileLoading } from '@/core/notices'
import { isRefusal } from '@/core/server'

/** A change of an account that uses up an SMS code, so that the server refuses it the second time. */
interface AccountChange<Wish, Answer> {
  /** Shown while it is sent. */
  prompt?: string
  send(wish: Wish): Promise<Answer>
  /** Whether the account is as wished; nothing when that cannot be told. */
  holds(wish: Wish): Promise<boolean | undefined>
  /** Once, and also when people have stopped waiting or left. `answer` is missing when it was lost. */
  onMade(wish: Wish, answer?: Answer): unknown
  /** Only while people wait. */
  onFailed(failure: unknown): unknown
}

/** Each may have been a wrong password, and the third of those locks the account. */
const mostDenials = 2

/**
 * Sends the change so that a lost answer does not come back as "wrong code": the server is asked whether it holds, after
 * the first sending that gets no answer and after the refusal that follows one.
 */
export function useAccountChange<Wish, Answer>(change: AccountChange<Wish, Answer>) {
  const keyOf = (wish: Wish) => JSON.stringify(wish)
  let unanswered = ''
  let made = ''
  let denials = 0

  async function carryOut(wish: Wish) {
    const earlier = unanswered
    unanswered = keyOf(wish)
    try {
      return await change.send(wish)
    } catch (failure) {
      const isRefused = isRefusal(failure)
      if (isRefused) unanswered = earlier
      const isInDoubt = isRefused ? earlier : !earlier
      if (!isInDoubt || made === keyOf(wish) || denials === mostDenials) throw failure
      const holds = await change.holds(wish)
      if (holds) return undefined
      if (holds === false) denials++
      if (holds === false && isRefused) unanswered = ''
      if (holds === undefined && earlier === keyOf(wish))
        Object.assign(failure as object, { message: '上次提交可能已生效，请重试或重新获取验证码' })
      throw failure
    }
  }

  function finish(wish: Wish, answer?: Answer) {
    if (made === keyOf(wish)) return
    made = keyOf(wish)
    unanswered = ''
    return change.onMade(wish, answer)
  }

  async function submit(wish: Wish) {
    const course = carryOut(wish)
    const finished = course.then(
      (answer) => finish(wish, answer),
      () => {},
    )
    try {
      await whileLoading(() => course, { title: change.prompt })
    } catch (failure) {
      if (failure !== givenUp && made !== keyOf(wish)) await change.onFailed(failure)
      return
    }
    await finished
  }

  return { submit, isUnanswered: (wish: Wish) => unanswered === keyOf(wish) }
}
