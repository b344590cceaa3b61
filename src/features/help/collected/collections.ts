/*
 * Holds the wording of the lists that tell a user what is collected, and joins it with the facts
 * of the account. Each collection builds its entries in `items`, a function of `Facts`, so the
 * same wording can be filled in again whenever the facts change. Entries that occur in more than
 * one list come from small builders, and shared purposes and occasions are spread in.
 */
import type { Route } from '@/core/pages'
import type { Facts } from './facts'

interface Collected {
  title: string
  content?: string
  /** What is collected, where it is more than one thing. */
  lines?: string[]
  /** The page on which it can be read. */
  opens?: Route
  purpose: string
  occasion: string
  state: string
}

interface Collection {
  bar: string
  /** The server knows whether an Alipay account is bound. */
  asksBinding?: boolean
  items: (facts: Facts) => Collected[]
}

const forAccount = { purpose: '为你创建账号', occasion: '你首次注册时' }
const binding = { purpose: '登录/绑定第三方账号', occasion: '登录/绑定第三方账号时' }
const firstStart = { purpose: '适配你当前设备', occasion: '应用第一次安装启动时' }

const profile = ({ realnameInfo }: Facts): Collected => ({
  title: '基本资料收集情况说明',
  content: '基本资料',
  opens: 'pages/user/userCenter/userCenter',
  ...forAccount,
  state: realnameInfo,
})
/**
 * `name` and `idcard` arrive already veiled by `collectedFacts`. `identity` counts as collected
 * only where both the name and the number are known.
 */
const realName = ({ name, idcard, identity }: Facts): Collected => ({
  title: '实名信息收集情况说明',
  lines: [`姓名：${name}`, `身份证：${idcard}`],
  purpose: '实名认证、身份核验',
  occasion: '监管单位身份信息审批、提现等功能时',
  state: identity,
})
const wechat = (title: string, { wxBindInfo }: Facts): Collected => ({
  title,
  content: '微信账号',
  ...binding,
  state: wxBindInfo,
})
/**
 * The occasion is a parameter because the two lists that show this entry word it differently.
 */
const alipay = (occasion: string, { aliBindInfo }: Facts): Collected => ({
  title: '支付宝账号收集情况说明',
  content: '支付宝账号',
  purpose: '绑定第三方账号',
  occasion,
  state: aliBindInfo,
})

const bar = '个人信息收集清单'

export const collections = {
  personalData: {
    bar,
    asksBinding: true,
    items: (facts) => [
      { title: '手机号收集情况说明', content: facts.phone, ...forAccount, state: '已收集 1 条' },
      profile(facts),
      realName(facts),
      wechat('第三方账号收集情况说明', facts),
      alipay('你提现、申请退款等功能时', facts),
    ],
  },
  usageProcess: {
    bar: '使用过程信息',
    asksBinding: true,
    items: (facts) => [
      {
        title: 'IP地址信息收集情况说明',
        content: 'IP信息',
        purpose: '用于判断用户是否在境外登录APP，系统自动拦截境外用户接收视频通话请求',
        occasion: 'APP视频通话拨打过程中',
        state: '已收集 1 条',
      },
      profile(facts),
      realName(facts),
      wechat('微信账号收集情况说明', facts),
      alipay('提现、退款等功能时', facts),
    ],
  },
  deviceInfo: {
    bar,
    // In the last entry `purpose` has to stand after `...firstStart`: the later key wins, so the
    // entry keeps the shared occasion but tells its own purpose.
    items: ({ osClient, osClientInfo, osVersion, osVersionInfo, regId, regIdInfo }) => [
      { title: '设备操作系统收集情况说明', content: osClient, ...firstStart, state: osClientInfo },
      { title: '设备系统版本收集情况说明', content: osVersion, ...firstStart, state: osVersionInfo },
      {
        title: 'RegistrationID收集情况说明',
        content: regId,
        ...firstStart,
        purpose: '用于识别设备，进行信息推送和安全保障等功能。',
        state: regIdInfo,
      },
    ],
  },
  appInfo: {
    bar,
    items: ({ appVersion, appVersionInfo }) => [
      {
        title: 'APP版本号收集情况说明',
        content: appVersion,
        purpose: '分析与统计',
        occasion: '应用启动时',
        state: appVersionInfo,
      },
    ],
  },
} satisfies Record<string, Collection>

/**
 * `satisfies` checks the collections without widening their keys, so this is the union of the four
 * names, and a misspelt one fails to compile.
 */
export type CollectionName = keyof typeof collections
/**
 * The declared return type lets a caller read `asksBinding` also of a collection that leaves it
 * out.
 */
export const collectionOf = (kind: CollectionName): Collection => collections[kind]
