import { timeText } from '../server/clock'
import { state } from '../server/state'

export interface Message {
  id: string
  account: string
  title: string
  content: string
  cretime: string
  isRead: boolean
  /** What it is about, in the community. */
  refersTo?: { post?: { content: string }; article?: { title: string }; information?: { title: string } }
}

/** What the service has written to each family, the newest first. */
export const messages = state<Message[]>('messages', () => [])

export const messagesOf = (account: string) => messages.filter((one) => one.account === account)

/** Tells a family, by its id, what has happened. */
export function writeMessage(account: string, title: string, content: string, own: Partial<Message> = {}) {
  const id = `message-${messages.length + 1}`
  messages.unshift({ id, account, title, content, cretime: timeText(), isRead: false, ...own })
}
