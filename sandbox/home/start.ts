import { needs, ok, operations } from '../server/operations'
import { panelAction } from '../server/panelAction'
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

/** By the place that asks: the app's own tab bar, and that of the letter service. */
const shops = state<Record<string, { flag: boolean; name: string }>>('shops', () => ({
  index: { flag: false, name: '图书顾送' },
  text: { flag: false, name: '商城' },
}))

addCodeLists({
  QSGX_TM: ['配偶', '父母', '子女', '(外)祖父母', '兄弟姐妹', '监护人', '其他'],
  twoVideoTelephone: ['02087654321'],
})

export default operations({
  ipIdentity: () =>
    ok({ Country: '中国', Province: '广东省', City: '广州市', District: '天河区', ip: '203.0.113.8' }),
  divideAccounts: ({ caller }) => ok({ id: caller.id }),
  isShowShop: needs('type', ({ data }) => ok(shops[data.type])),

  cm_hotNewsCount: needs('communityUserId', ({ caller }) => ok(unreadOf(caller).news)),
  messageCount({ caller }) {
    const { news: _, ...counts } = unreadOf(caller)
    const msgData = messagesOf(caller.id).filter(({ isRead }) => !isRead)
    return ok({ ...counts, systemNum: msgData.length, msgData })
  },
})

function shopSwitch(label: string, place: string, opened: string) {
  panelAction(label, () => {
    const shop = shops[place]!
    shop.flag = !shop.flag
    return shop.flag ? opened : `${label}已关闭`
  })
}
shopSwitch('图书商城', 'index', '首页和我的页现在有图书商城')
shopSwitch('写信商城', 'text', '重新打开写信服务后，底部有商城')
