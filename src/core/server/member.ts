import { store } from '@/core/store'
import { saysNo } from './failure'
import { http5 } from './request'
import type { Data, Reply } from './types'

/** Left out only where nothing must be said. */
type Argument<Sent> = Partial<Sent> extends Sent ? [data?: Sent] : [data: Sent]

interface Way {
  method?: 'GET' | 'POST'
  asForm?: boolean
}

/** For the signed-in family. Resolves with the reply when its `status` is 1, and rejects with it otherwise. */
export const member =
  <Result, Sent extends Data = object>(url: string, { method = 'POST', asForm }: Way = {}) =>
  async <R = Result>(...[data]: Argument<Sent>): Promise<Reply<R>> =>
    accepted(await http5<R>(url, data ?? {}, { method }, store.familyinfo.id, asForm))

/** A member whose one argument, a text, stands in the address. */
export const textMember =
  <Result>(url: string, name: string, way?: Way) =>
  <R = Result>(text = '') =>
    member<R>(`${url}?${name}=${encodeURIComponent(text)}`, way)()

/** For services that always send their `status`: nothing but 1 is a yes. */
export function accepted<R>(reply: Reply<R>) {
  if (reply.status !== 1) throw reply
  return reply
}

/** For services that may leave out their `status`: all but a no, or a fault such as 500, is a yes. */
export function unrefused<R>(reply: Reply<R>) {
  if (saysNo(reply) || Number(reply.status) >= 400) throw reply
  return reply
}
