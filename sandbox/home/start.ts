import { needs, ok, okByCode, operations } from '../server/operations'
import { state } from '../server/state'
import { addCodeLists } from '../world/codes'
import { messagesOf } from '../world/messages'
import type { Account } from '../world/people'

interface Unread {
  news: number
  commentNum: number
  likeNum: number
}
/** What each account has not read yet in the community. */
const unread = state<Record<string, Unread>>('unread', () => ({
  'family-1': { news: 1, commentNum: 0, likeNum: 1 },
}))
const unreadOf = ({ id }: Account) => {
  unread[id] ??= { news: 0, commentNum: 0, likeNum: 0 }
  return unread[id]
}

addCodeLists({
  QSGX_TM: ['配偶', '父母', '子女', '(外)祖父母', '兄弟姐妹', '监护人', '其他'],
  twoVideoTelephone: ['02087654321'],
})

export default operations({
  ipIdentity: () =>
    ok({ Country: '中国', Province: '广东省', City: '广州市', District: '天河区', ip: '203.0.113.8' }),
  divideAccounts: ({ caller }) => okByCode({ id: caller.id }),

  cm_hotNewsCount: needs('communityUserId', ({ caller }) => okByCode(unreadOf(caller).news)),
  /** The message centre asks for it as people open it, and then they have seen what is new in the community. */
  cm_hotNewsLast: needs('communityUserId', ({ caller }) => {
    delete unread[caller.id]
    return okByCode({})
  }),
  messageCount({ caller }) {
    const { news: _, ...counts } = unreadOf(caller)
    const msgData = messagesOf(caller.id).filter(({ isRead }) => !isRead)
    return okByCode({ ...counts, systemNum: msgData.length, msgData })
  },
})
