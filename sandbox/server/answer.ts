import { addressOf, endpointAt, spellings } from './addresses'
import { callerOf } from './caller'
import { readData, sealed } from './envelope'
import { lacking } from './lacking'
import { type Call, type Operation, type Reply, refuse } from './operations'
import { remember } from './panel'
import { carry, type Exchange } from './weather'

/** Also asked for an account that has left the phone, so they do not tell who is in front of it. */
const afterSignOut = ['get_infoById', 'upload_push_registrationId']

/** Answers one request of the app with the operation that its address names. */
export async function answer(exchange: Exchange, handlers: Map<string, Operation>) {
  const { req } = exchange
  const { origin, pathname, search } = new URL(req.url)
  const [, unit = '', path = ''] = /^\/server\/(?:unit\/([^/]+)\/)?(.*)$/.exec(pathname) ?? []
  const sent = addressOf((unit ? 'unit/' : '') + path + search)
  const endpoint = spellings(sent)
    .map((one) => endpointAt(one.address))
    .find(Boolean)
  const keys = endpoint?.keys ?? []
  const encrypt = req.header('encrypt') ?? endpoint?.encrypt ?? ''
  const { data, files } = await readData(req.raw, { encrypt, clear: endpoint?.clear ?? [] })

  return carry(exchange, [...keys, sent], async () => {
    const address = sent.includes('?') || !data.action ? sent : `${sent}?action=${data.action}`
    const found = spellings(address).find((one) => handlers.has(one.address))
    const operation = found && handlers.get(found.address)
    if (!operation) {
      console.warn(`[sandbox] nobody has written ${keys.join(' = ') || address}`)
      return exchange.json({ status: 0, message: '该服务尚未开放' }, 501)
    }
    const given = found.id ? { id: found.id, ...data } : data
    const lacks = lacking(operation, given).join(' ')
    if (lacks) {
      console.warn(`[sandbox] the request for ${keys.join(' = ') || address} lacks ${lacks}`)
      return exchange.json(refuse(`请求缺少参数：${lacks}`), 422, { Lacks: lacks })
    }
    const visitor = callerOf(req.raw.headers, data, address)
    if (visitor && !keys.some((key) => afterSignOut.includes(key))) remember(visitor)
    const call: Call = {
      data: given,
      get caller() {
        if (!visitor) throw refuse('请先登录')
        return visitor
      },
      visitor,
      header: req.raw.headers,
      files,
      unit,
      server: `${origin}/server/`,
    }
    const reply = await outcome(operation, call)
    return exchange.json(sealed(reply, encrypt))
  })
}

async function outcome(operation: Operation, call: Call): Promise<Reply> {
  try {
    return await operation(call)
  } catch (failure) {
    if (!(failure instanceof Error)) return failure as Reply
    console.error('[sandbox]', failure)
    return refuse('服务器开小差了，请稍后重试')
  }
}
