import { events } from '@/core/events'
import { htmlEscape } from '@/core/format'
import { api, askResult, endpointTable, http, type Page } from '@/core/server'
import { store } from '@/core/store'
import { settings } from '@/settings'
import type { Article, ArticleLoader } from '@/ui'
import { askGuides, type OlderMessage, timeOf } from '../services'

interface MessageText extends Article {
  /** The words of what it is about, which other users may have written. */
  refersTo?: string
}

/** Everything in which one page with a text differs from another. */
interface TextKind {
  bar: string
  load: ArticleLoader<MessageText>
  /** Said when there is no such text, and of a failure for which the server has no words. */
  empty?: string
  otherwise?: string
}

/** Messages quote other users, so nothing in them is markup. */
const asText = (words?: string | null) =>
  (words ?? '').replace(/[<>&]/g, (sign) => `&#${sign.charCodeAt(0)};`).replace(/\r?\n/g, '<br>')

/** Some announcements come with all their tags escaped. In any other text a "&lt;" is a sign to read. */
function asMarkup(content: string) {
  const isEscaped = !/<[a-z/]/i.test(content) && /&lt;(\/[a-z]|br|img)/i.test(content)
  return isEscaped ? htmlEscape(content) : content
}

const announcement: TextKind = {
  bar: '通知公告',
  otherwise: '网络连接失败，请检查网络状态',
  async load({ id = '' }) {
    const found = (await api.common.get_notice_list({ id })).result?.data?.[0]
    return found && { title: found.title, date: found.cretime, text: asMarkup(found.content) }
  },
}

const notification: TextKind = {
  bar: '通知消息',
  async load({ id }) {
    const result = await askResult<Page<{ richText?: string }> | null>(endpointTable.getSystemPush, { id })
    return { text: result?.data?.[0]?.richText ?? '' }
  },
}

interface MessageDetail {
  terTmMessage?: { title?: string; cretime?: string; content?: string }
  article?: { title?: string }
  information?: { title?: string }
  post?: { content?: string }
}

const message: TextKind = {
  bar: '系统消息',
  async load({ messageId }) {
    const id = messageId || settings.defaultMessageId
    if (!id) return undefined
    const result = await askResult<MessageDetail[] | null>(endpointTable.messageDetail, { id })
    const { terTmMessage: found, article, information, post } = result?.[0] ?? {}
    const refersTo = (article ?? information)?.title ?? post?.content
    return found && { title: found.title, date: found.cretime, text: asText(found.content), refersTo }
  },
}

async function markAsRead(id: string) {
  const json = { type: '2', idCard: store.familyinfo.idcard ?? '', id }
  await http(endpointTable.message_read, { json })
  events.emit('message-list:refresh')
  events.emit('message:refresh')
}

const olderMessage: TextKind = {
  bar: '系统消息',
  empty: '详情获取失败',
  otherwise: '详情获取失败',
  async load({ id = '' }) {
    const json = { id }
    const { status, result } = await http<{ detail?: OlderMessage } | null>(endpointTable.message_detail, {
      json,
    })
    const found = status === 1 ? result?.detail : undefined
    if (found?.status === 'N') markAsRead(id).catch((failure) => console.warn('It stays unread', failure))
    return found && { title: found.title, date: timeOf(found), text: asText(found.content) }
  },
}

const guide: TextKind = {
  bar: '操作指南',
  async load({ id }) {
    const found = await askGuides<{ title?: string; content?: string }>(endpointTable.operation_detail, {
      id,
    })
    return found ? { title: found.title, text: found.content ?? '' } : undefined
  },
}

export const texts = { announcement, notification, message, olderMessage, guide }
export type TextName = keyof typeof texts
