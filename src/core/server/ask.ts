import { store } from '@/core/store'
import { accepted, unrefused } from './member'
import { http1, http2, http5, httpbd, httpOfFamily, httpWQ } from './request'
import type { Data, Endpoint, Failure, Reply, RequestOptions } from './types'

const byPassword = { http1, http2, httpbd }

interface AskOptions extends RequestOptions {
  /** The request function that serves the endpoint; the micro-services' unless another is named. */
  by?: 'http5' | 'http' | keyof typeof byPassword
}

/** Asks as the signed-in family, in the way in which the service knows it. Posts, unless `method` says otherwise. */
export function askServer<T = unknown>(endpoint: Endpoint, data: Data = {}, options: AskOptions = {}) {
  const { by = 'http5', method = 'POST', ...others } = options
  if (by === 'http') return httpOfFamily<T>(endpoint, data, { method, ...others })
  const { id, phone } = store.familyinfo
  return by === 'http5'
    ? http5<T>(endpoint, data, { method, ...others }, id)
    : byPassword[by]<T>(endpoint, data, { method, ...others }, phone, store.pwd)
}

/** The same for a plain answer: the `result`. It fails with a no, and a reply that says nothing of the kind is a yes. */
export const askResult = async <T = unknown>(endpoint: Endpoint, data?: Data, options?: AskOptions) =>
  unrefused(await askServer<T>(endpoint, data, options)).result

/** The same where nothing but a good `status` is a yes. */
export const askAccepted = async <T = unknown>(endpoint: Endpoint, data?: Data, options?: AskOptions) =>
  accepted(await askServer<T>(endpoint, data, options)).result

/** `askResult` for a list: the rows in its `data`. */
export const askRows = async <Row>(endpoint: Endpoint, data?: Data) =>
  rowsOf((await askResult<{ data?: Row[] } | null>(endpoint, data))?.data)

/** Reads a list: for an empty one the server may write `null`, or nothing. */
export const rowsOf = <Row>(list?: Row[] | null): Row[] => list ?? []

/**
 * A `code` other than 200 is a refusal, whatever the `status`. What was asked for may have been done all the same, so the
 * `status` does not come along.
 */
export function unrefusedByCode<R>(reply: Reply<R>) {
  const { code } = reply
  if (code != null && Number(code) !== 200) throw Object.assign(reply, { status: undefined, http: 200 })
  return reply
}

const hasGoodStatus = ({ status }: Reply) => [1, 200].includes(Number(status))

/** Asks the calendar's service for a list or a record. */
export const askCalendar = async <T = unknown>(endpoint: Endpoint, data?: Data, method = 'GET') =>
  (await orderCalendar<T>(endpoint, data, method, hasGoodStatus)).result

/** The same where only a good `code` says yes. Without one `isYes` decides, or nobody knows what was done. */
export async function orderCalendar<T = unknown>(
  endpoint: Endpoint,
  data?: Data,
  method = 'POST',
  isYes: (reply: Reply) => boolean = () => false,
): Promise<Reply<T>> {
  const reply = await httpWQ<T>(endpoint, data, { method })
  if (reply.code == null && !isYes(reply)) throw { message: reply.message } satisfies Failure
  return unrefusedByCode(reply)
}
