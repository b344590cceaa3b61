import type { HttpBindings } from '@hono/node-server'
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import type { Context } from 'hono'
import { now as clockTime, later } from './clock'
import { state } from './state'

export const kinds = {
  fine: '正常',
  slow: '很慢',
  refusing: '服务不可用',
  denying: '一律拒绝',
  lost: '请求丢失',
  replyLost: '回复丢失',
  hanging: '请求卡住',
  replyHanging: '回复卡住',
  late: '超时后才处理',
  deniedLate: '拒绝后仍处理',
  hangingLate: '卡住很久才处理',
} as const
export type Weather = keyof typeof kinds
export type Exchange = Context<{ Bindings: HttpBindings }>

/** The network between the app and the server. `next` holds for one request alone; `only` names its operation. */
export const weather = state('weather', () => ({
  now: 'fine' as Weather,
  next: '' as Weather | '',
  only: '',
}))

/** The weather that a request meets, by the keys of the operation it asks for. */
function met(keys: string[]) {
  const { next, only } = weather
  if (!next || (only && !keys.includes(only))) return weather.now
  Object.assign(weather, { next: '', only: '' })
  return next
}

/** Brings a request to the server and its reply back, as far as the weather lets them through. */
export async function carry(exchange: Exchange, keys: string[], answer: () => Response | Promise<Response>) {
  if (new URL(exchange.req.url).hostname === nowhere) return RESPONSE_ALREADY_SENT
  // The app counts with the time of whatever answers.
  exchange.header('Date', clockTime().toUTCString())
  const now = met(keys)
  if (now === 'refusing') return exchange.text('Service Unavailable', 503)
  if (now === 'denying') return exchange.json({ code: 500, message: '系统维护中' })
  if (now === 'lost') return cut(exchange)
  if (now === 'hanging') return hang(exchange)
  const answerIn = (minutes: number) => later(minutes, `迟到的请求 ${keys[0] ?? ''}`, () => void answer())
  if (now === 'late') {
    answerIn(lateMinutes)
    return exchange.text('Gateway Time-out', 504)
  }
  if (now === 'deniedLate') {
    answerIn(lateMinutes)
    return exchange.json({ code: 500, message: '系统繁忙' })
  }
  if (now === 'hangingLate') {
    answerIn(slowestMinutes)
    return hang(exchange)
  }
  if (now === 'slow') await new Promise((resolve) => setTimeout(resolve, 3000))
  const reply = await answer()
  if (now === 'replyHanging') return hang(exchange)
  return now === 'replyLost' ? cut(exchange) : reply
}

/** A busy server carries out a request so long after its gateway has given up. */
const lateMinutes = 15 / 60
/** Somebody who waits would have had the answer after so long. */
const slowestMinutes = 50 / 60

const nowhere = 'never.localhost'

/**
 * Never answers. A browser has six connections to a host, and a phone's own HTTP no such limit: so the request waits at
 * another name of this machine, and the app's pages and the panel still get through.
 */
function hang(exchange: Exchange) {
  const url = new URL(exchange.req.url)
  if (url.hostname !== 'localhost') return RESPONSE_ALREADY_SENT
  url.hostname = nowhere
  return exchange.redirect(url, 307)
}

/**
 * Ends the connection in the middle of the reply. A browser repeats a request by itself when a used connection closes
 * without a single byte, and would so carry it out twice: hence the beginning.
 */
function cut({ env: { outgoing } }: Exchange) {
  outgoing.writeHead(200, { 'Content-Type': 'application/json', 'Content-Length': 1000 })
  outgoing.write('{', () => outgoing.destroy())
  return RESPONSE_ALREADY_SENT
}
