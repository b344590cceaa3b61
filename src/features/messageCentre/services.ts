import { dateFormat } from '@/core/format'
import { http1, type Reply } from '@/core/server'
import { store } from '@/core/store'

/** The service of the guides words its refusals in `msg`. */
export async function askGuides<Result>(endpoint: string, wish: object) {
  const refusal = (reply: Partial<Reply> & { msg?: string }) =>
    Object.assign(reply, { message: reply.msg ?? reply.message })
  const reply = await http1<Result | null>(endpoint, wish, {}, store.familyinfo.phone, store.password).catch(
    (failure) => Promise.reject(refusal(failure)),
  )
  if ((reply.code ?? 200) !== 200) throw refusal(reply)
  return reply.result
}

/** A system message as the older form service keeps it. */
export interface OlderMessage {
  id: string
  title?: string
  content?: string
  cretime?: string | number
  /** "N" while it is unread. */
  status?: string
}

export const timeOf = ({ cretime }: OlderMessage) => dateFormat('YYYY-mm-dd HH:MM:SS', cretime)

declare module '@/core/events' {
  interface AppEvents {
    /** One of the older messages has been marked as read; the first is for their list. */
    'message-list:refresh': undefined
    'message:refresh': undefined
  }
}
