import { whileSending } from '@/core/notices'
import { device } from '@/platform/device'
import { strDec } from './cipher'
import { learnServerTime } from './clock'
import { body, query } from './encode'
import { hasArrived, onThisPage } from './failure'
import { withoutGaps } from './gaps'
import { type Incoming, transfer } from './transport'
import type { Data, Failure, Headers, Reply, RequestOptions, UrlSpec } from './types'

export interface Request {
  /** Stands before the path as it is. */
  base: string
  endpoint: UrlSpec
  data?: Data
  options: RequestOptions & { method: string; header: Headers }
  /** The methods whose data travels in the address. */
  inQuery: readonly string[]
  tellsClient: boolean
}

/** After so long without an answer it has failed. */
export const longestRequest = 120_000
/** So long after its failure a busy server may still carry it out. */
export const longestDelay = 20_000

/** An id from a link stands in some paths, and must not lead to another service. What follows a "?" leads nowhere. */
const leadsAstray = (url: string) => /^[^?]*(\.\.|%2e|[\\#\s])/i.test(url)

/** The road of every request. Resolves with the reply or rejects with a `Failure`; shows no message itself. */
export async function send<T>({ base, endpoint, data, options, inQuery, tellsClient }: Request) {
  const { method, header, isLoading, mask = false } = options
  if (leadsAstray(endpoint.url)) throw { status: 0, message: '请求失败' } satisfies Failure
  const enciphered = endpoint.encrypt === 'true'
  const headers = tellsClient ? { ...header, ...client() } : header
  let url = base + endpoint.url

  let text: string | undefined
  if (inQuery.includes(method.toUpperCase())) {
    const added = query(data, endpoint)
    if (added) url += ((options.widthAction ?? url.includes('?')) ? '&' : '?') + added
  } else if (data !== undefined) {
    text = body(data, headers['Content-Type'] ?? '', enciphered && method.toUpperCase() === 'POST')
  }

  async function exchange() {
    const sent = Date.now()
    const answer = await transfer({ url, method, headers, body: text, timeout: longestRequest }).catch(
      unreachable,
    )
    learnServerTime(answer.date, sent)
    return read<T>(answer, enciphered)
  }
  return onThisPage(isLoading ? whileSending(exchange, { mask }) : exchange())
}

const client = () => ({
  OS_CLIENT: device.platform,
  OS_VERSION: device.osVersion,
  APP_VERSION: device.appVersion,
})

/** Without `message`, since that one is shown to people: here they read the caller's own words. */
export function unreachable(failure: unknown): never {
  throw { errMsg: String(failure) } satisfies Failure
}

function read<T>({ status: http, body }: Incoming, enciphered: boolean): Reply<T> {
  const reply = parsed(body) as Reply<T> | null
  if (!reply) throw { errMsg: 'an empty reply', message: '请求失败' } satisfies Failure

  const accepted = hasArrived(http) && (reply.code === 200 || Boolean(reply.status))
  if (enciphered && reply.result) {
    try {
      reply.result = JSON.parse(strDec(String(reply.result)))
    } catch (err) {
      // A refusal may come with a clear text, and its message counts.
      if (accepted) throw { err } satisfies Failure
    }
  }
  if (!accepted) throw { ...reply, http } satisfies Failure
  return withoutGaps(reply)
}

export function parsed(body: unknown): unknown {
  if (typeof body !== 'string' || !body) return body
  try {
    return JSON.parse(body)
  } catch (err) {
    throw { err } satisfies Failure
  }
}
