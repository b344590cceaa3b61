import { needs, ok, operations, refuse } from '../server/operations'
import { registry } from '../server/registry'
import { paragraphs } from './markup'

/** One paragraph a line; or markup that needs the stand-in's address, for a picture. */
type Text = string | ((server: string) => string)

const texts = registry<Text>('agreement text')

/** Agreements, notes and explanations, by the number that their page asks for. */
export const addAgreements = texts.addAll

export default operations({
  ProtocolApi: needs('protocolType', ({ data, server }) => {
    const text = texts.get(data.protocolType)
    if (!text) return ok([])
    return ok([{ protocolContent: typeof text === 'string' ? paragraphs(text) : text(server) }])
  }),

  reqVerifyTickagreement: needs('phone type', ({ data, caller }) => {
    if (caller.agreed.includes(data.type)) return refuse('您已同意过该协议', { code: 601 })
    caller.agreed.push(data.type)
    return ok('')
  }),
})
