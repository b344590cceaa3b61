import { givenUp, showToast } from '@/core/notices'
import { pageInSight } from '@/core/notices/waits'
import type { Failure } from './types'

/** A refusal without words is no lost connection. */
const plainWords = (failure: unknown) =>
  isRefusal(failure) ? '操作失败，请稍后重试' : '连接超时，请稍后重试'

/** What to tell people about a failed request: the server's words where it sent some. */
export function messageOf(failure: unknown, otherwise = plainWords(failure)): string {
  if (typeof failure !== 'object' || failure instanceof Error) return otherwise
  const message = (failure as Failure | null)?.message
  return (typeof message === 'string' && message) || otherwise
}

/** A service refuses with a small `status`; a gateway's error, which may carry its own, leaves open what happened. */
export function isRefusal(failure: unknown) {
  const status: unknown = (failure as Failure | null)?.status
  return status === false || (typeof status === 'number' && status < 100)
}

const askedOn = new WeakMap<object, number>()

/** Notes on which page a request is made, for the case that it fails or that its caller takes the reply for a refusal. */
export function onThisPage<Result>(request: Promise<Result>) {
  const page = pageInSight()
  const note = (outcome: unknown) => {
    if (typeof outcome === 'object' && outcome) askedOn.set(outcome, page)
  }
  return request.then(
    (reply) => {
      note(reply)
      return reply
    },
    (failure) => {
      note(failure)
      throw failure
    },
  )
}

/** For a request whose failure is told in the app's own words, whatever the server says. */
export const failingWith = <Result>(message: string, request: Promise<Result>) =>
  onThisPage(request.catch(() => Promise.reject<Result>({ message } satisfies Failure)))

/** Says why a request failed, on the page that asked; what people have left ends quietly. */
export function tellFailure(failure: unknown, otherwise?: string) {
  const page = askedOn.get(failure as object) ?? pageInSight()
  if (failure !== givenUp && page === pageInSight()) showToast(messageOf(failure, otherwise))
}
