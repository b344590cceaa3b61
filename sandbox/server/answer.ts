/*
 * Turns one request into a call of the operation registered for its address and sends back the
 * reply, enciphered if the request was. The data are read before the operation is looked up,
 * because the action that completes an address may lie in the body. `carryOut` finds the
 * operation, checks its needed fields and runs it, both for the app and for an operation that asks
 * a unit. A `Mistake` ends as a 422 or 501, while a thrown refusal becomes an ordinary reply.
 */
import { addressOf, endpointAt, spellings } from './addresses'
import { barely, speaksFully } from './barely'
import { callerOf } from './caller'
import { readData, sealed } from './envelope'
import { lacking } from './lacking'
import { type Call, type Data, type Operation, type Reply, refuse } from './operations'
import { remember } from './panel'
import { carry, type Exchange } from './weather'

/** Also asked for an account that has left the phone, so they do not tell who is in front of it. */
const afterSignOut = ['get_infoById', 'upload_push_registrationId']

const endpointOf = (address: string) =>
  spellings(address)
    .map((one) => endpointAt(one.address))
    .find(Boolean)

/** Answers one request of the app with the operation that its address names. */
export async function answer(exchange: Exchange, handlers: Map<string, Operation>) {
  const { req } = exchange
  const { origin, pathname, search } = new URL(req.url)
  // The unit is cut out, so all units share one address: "/server/unit/A1/api/x?action=go&p=2"
  // gives unit "A1" and `sent` "unit/api/x?action=go".
  const [, unit = '', path = ''] = /^\/server\/(?:unit\/([^/]+)\/)?(.*)$/.exec(pathname) ?? []
  const sent = addressOf((unit ? 'unit/' : '') + path + search)
  const endpoint = endpointOf(sent)
  const keys = endpoint?.keys ?? []
  const encrypt = req.header('encrypt') ?? endpoint?.encrypt ?? ''
  const { data, files } = await readData(req.raw, { encrypt, clear: endpoint?.clear ?? [] })
  const visitor = callerOf(req.raw.headers, data, sent)

  async function carryOut(address: string, brought: Data, unit: string): Promise<Reply> {
    const found = spellings(address).find((one) => handlers.has(one.address))
    const operation = found && handlers.get(found.address)
    const name = endpointOf(address)?.keys.join(' = ') || address
    if (!operation) {
      throw new Mistake(`nobody has written ${name}`, 501, { status: 0, message: '该服务尚未开放' })
    }
    // The id comes from the end of the path; an `id` among the data sent wins over it.
    const given = found.id ? { id: found.id, ...brought } : brought
    const lacks = lacking(operation, given).join(' ')
    if (lacks) {
      const reply = refuse(`请求缺少参数：${lacks}`)
      throw new Mistake(`the request for ${name} lacks ${lacks}`, 422, reply, { Lacks: lacks })
    }
    const call: Call = {
      data: given,
      // A getter, so the refusal is thrown only when an operation reads it. Spreading `call` into
      // a copy would read it too.
      get caller() {
        if (!visitor) throw refuse('请先登录')
        return visitor
      },
      visitor,
      header: req.raw.headers,
      files,
      unit,
      server: `${origin}/server/`,
      askUnit: (syoufk, path, fields) => carryOut(addressOf(`unit/${path}`), fields, syoufk),
    }
    return outcome(operation, call)
  }

  // What the main server is to ask a unit has a name of its own.
  const handedOn = endpointOf(addressOf(`unit/${data.action}`))?.keys ?? []
  return carry(exchange, [...keys, ...handedOn, sent], async () => {
    // An action in the query stays; one found only in the data is added, so "unit/x" with action
    // "go" becomes "unit/x?action=go".
    const address = sent.includes('?') || !data.action ? sent : `${sent}?action=${data.action}`
    if (visitor && !keys.some((key) => afterSignOut.includes(key))) remember(visitor)
    try {
      const reply = await carryOut(address, data, unit)
      return exchange.json(sealed(speaksFully ? reply : barely(reply), encrypt))
    } catch (mistake) {
      if (!(mistake instanceof Mistake)) throw mistake
      console.warn(`[sandbox] ${mistake.message}`)
      return exchange.json(mistake.reply, mistake.status, mistake.headers)
    }
  })
}

/** A request that the app should not have sent. */
class Mistake extends Error {
  constructor(
    message: string,
    readonly status: 422 | 501,
    readonly reply: Reply,
    readonly headers: Record<string, string> = {},
  ) {
    super(message)
  }
}

async function outcome(operation: Operation, call: Call): Promise<Reply> {
  try {
    // Without `await` here, a rejected promise would slip past the `catch`.
    return await operation(call)
  } catch (failure) {
    // Comes from a nested `askUnit`; it must reach `answer` to keep its status.
    if (failure instanceof Mistake) throw failure
    if (!(failure instanceof Error)) return failure as Reply
    console.error('[sandbox]', failure)
    return refuse('服务器开小差了，请稍后重试')
  }
}
