/*
 * Fills the demo family's message box and serves messages in two shapes. The newer operations work
 * on the caller's own messages, and the older list and read mark go by identity number. Both share
 * the same message records, so a message read through one is read in the other too.
 */
import { asAt, now } from '../server/clock'
import { needs, ok, okByCode, operations, page, refuse } from '../server/operations'
import { onFirstDay } from '../server/state'
import { demoFamily } from '../world/demoFamily'
import { type Message, messages, messagesOf, writeMessage } from '../world/messages'
import { accounts, mustBe } from '../world/people'

onFirstDay('demo messages', () => {
  // Each message is written with the clock set back, so that it gets a time in the past. They
  // count as read unless own says otherwise.
  const write = (daysAgo: number, title: string, content: string, own: Partial<Message> = {}) =>
    asAt(now().getTime() - daysAgo * 24 * 3600_000, () =>
      writeMessage(demoFamily.id, title, content, { isRead: true, ...own }),
    )
  write(60, '欢迎使用Tamsel', '预约、审核和退款的结果，都会在这里告诉您。')
  // Ten messages, five days apart, from 55 days ago (5 + 10 * 5) to 10 days ago. They fall between
  // the greeting and the reply, so the writing runs from old to new.
  for (let week = 10; week > 0; week--) write(5 + week * 5, '预约已通过', '李明的视讯电话预约已通过审核。')
  write(4, '您的帖子有新的回复', '向日葵回复了您：\n我们也是这样过来的，加油！', {
    refersTo: { post: { content: '今天第一次视讯，孩子瘦了些，但是精神很好 <3' } },
  })
  write(1, '预约已通过', '李明的视讯电话预约已通过审核。\n请在预约时间前十分钟保持手机畅通。', {
    isRead: false,
  })
})

const listed = ({ id, title, content, cretime }: Message) => ({ id, title, content, cretime })
/**
 * The older shape adds the read mark as a letter, Y or N.
 */
const olderRow = (message: Message) => ({ ...listed(message), status: message.isRead ? 'Y' : 'N' })

/** The older service knows a family by its identity number alone. */
const ofCard = (idCard: string) =>
  messagesOf(accounts.find(({ idcard }) => idCard && idcard === idCard)?.id ?? '')

export default operations({
  newpageList: needs('userId pageNo pageSize', ({ data, caller }) => {
    mustBe(caller, data.userId)
    return okByCode({ ...page(messagesOf(caller.id).map(listed), data), pageNo: data.pageNo })
  }),

  messageDetail: needs('id', ({ data, caller }) => {
    // The search covers the caller's own messages, so another family's id is answered as unknown.
    const message = messagesOf(caller.id).find(({ id }) => id === data.id)
    if (!message) return refuse('该消息不存在')
    message.isRead = true
    return okByCode([{ terTmMessage: listed(message), ...message.refersTo }])
  }),

  message_list: needs('idCard= type params.pageNo params.pageSize', ({ data }) =>
    okByCode({ rows: page(ofCard(data.idCard).map(olderRow), data.params).data }),
  ),

  message_detail: needs('id', ({ data }) => {
    const message = messages.find(({ id }) => id === data.id)
    return ok({ detail: message && olderRow(message) })
  }),

  message_read: needs('type idCard= id', ({ data }) => {
    // The ||= keeps messages that were read before as read; a plain assignment would make them
    // unread again.
    for (const message of ofCard(data.idCard)) message.isRead ||= message.id === data.id
    return okByCode()
  }),
})
