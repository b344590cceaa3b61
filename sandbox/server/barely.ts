import type { Reply } from './operations'

/** Marks a reply whose `code` alone tells yes from no, once it is as bare as it may be. */
export const hasOnlyCode = Symbol('has only a code')

/** Replies hold all that they may hold, instead of the least. */
export const speaksFully = process.env.REPLIES === 'full'

/** For an empty list or text the real server may send `null`. */
function withoutEmpties(value: unknown): unknown {
  if (Array.isArray(value)) return value.length ? value.map(withoutEmpties) : null
  if (typeof value !== 'object' || !value) return value === '' ? null : value
  return Object.fromEntries(Object.entries(value).map(([name, one]) => [name, withoutEmpties(one)]))
}

/** The least that the real server may send in place of a reply: so the app takes no more for granted. */
export function barely(reply: Reply): Reply {
  const { status, code, message, ...others } = withoutEmpties(reply) as Reply
  const isRefused = !status
  const isByCode = (reply as { [hasOnlyCode]?: boolean })[hasOnlyCode]
  return {
    ...(isByCode ? { code: code ?? 500 } : { status, ...((isRefused || code !== 200) && { code }) }),
    ...(message !== '操作成功' && { message }),
    ...others,
  }
}
