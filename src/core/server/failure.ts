import { givenUp, showToast, type ToastOptions } from '@/core/notices'
import { pageInSight } from '@/core/notices/waits'
import type { Failure } from './types'

/** A refusal without words is no lost connection. */
const plainWords = (failure: unknown) =>
  isRefusal(failure) ? '操作失败，请稍后重试' : '连接超时，请稍后重试'

/** What to tell people about a failed request: the server's words where it sent some. */
export function messageOf(failure: unknown, otherwise = plainWords(failure)): string {
  if (typeof failure !== 'object' || !failure || failure instanceof Error) return otherwise
  const { code, message } = failure as Failure
  if (typeof message !== 'string' || !message) return otherwise
  // "操作成功" is no reason.
  const isReason = isRefusal(failure) || (code !== 200 && !/^[^不未没]*成功/.test(message))
  return isReason ? message : otherwise
}

/**
 * What a reply said that was neither a yes nor a refusal, for people from whom it has kept what they asked for. The
 * English of a gateway tells them nothing, and beside an `errMsg` the words are the app's own.
 */
export function unclearWords(failure: unknown): Failure | undefined {
  const message = messageOf(failure, '')
  const { http, errMsg } = Object(failure) as Failure
  return !errMsg && /[\u4e00-\u9fff]/.test(message) ? { message, http } : undefined
}

/** Whether the `status` of a unit's own server says yes: 1 or `true`, either of which may be a text. */
export const saysYes = ({ status }: { status?: unknown }) => ['1', 'true'].includes(String(status))

/** Whether the `status` of a reply says no: 0, or for the units' own servers `false`, either of which may be a text. */
export const saysNo = ({ status }: { status?: unknown }) => ['0', 'false'].includes(String(status))

/** 201 and 202 come from the gateway, too. */
export const hasArrived = (http: number) =>
  (http >= 200 && http < 300 && http !== 201 && http !== 202) || http === 304

/**
 * Whether the server has refused. A service does so by a small `status`, or by its `code` alone. A gateway's error,
 * which may carry a status of its own, leaves open what happened, and so does a good `code` without a `status`.
 */
export function isRefusal(failure: unknown) {
  if (typeof failure !== 'object' || !failure) return false
  const { status, http } = failure as Failure
  if (saysNo(failure)) return true
  return http === undefined ? status != null && Number(status) < 100 : hasArrived(http)
}

/** Nothing but the `code` says no, so that what was asked for may have been done all the same. */
export const isRefusedByCode = (failure: unknown) => isRefusal(failure) && (failure as Failure).status == null

/**
 * Whether people may read a refusal as a word about themselves, their papers or their code. Nothing but a bad `code`,
 * without any words, comes from a disturbed service, which has judged nobody.
 */
export const isVerdict = (failure: unknown) =>
  isRefusal(failure) && (!isRefusedByCode(failure) || Boolean(messageOf(failure, '')))

/** For `catch`: only a verdict is told in these `words`, where the server has none of its own. */
export const asVerdict = (words: string) => (failure: unknown) => {
  if (isVerdict(failure)) Object.assign(failure as Failure, { message: messageOf(failure, words) })
  throw failure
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
export function tellFailure(failure: unknown, otherwise?: string, manner?: ToastOptions) {
  const page = askedOn.get(failure as object) ?? pageInSight()
  if (failure !== givenUp && page === pageInSight()) showToast(messageOf(failure, otherwise), manner)
}
