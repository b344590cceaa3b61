import type { Route } from '@/core/pages'
import type { PayMethod } from '@/features/money/payment'

/** Everything in which one pair of top-up pages differs from another. */
export interface TopUpKind {
  /** Its amounts are the server's pushed offers, and no balance stands above them. */
  isPushed?: boolean
  /** Its amounts say nothing of accounts and gifts, and all of them are offered. */
  isPlain?: boolean
  /** Where the server names a minimum for an account, only the dearest amount is offered. */
  keepsMinimum?: boolean
  /** What its balance card calls video. */
  video?: string
  orderPage: Route
  methods: readonly [PayMethod, ...PayMethod[]]
  /** How many pages close once the money is there. */
  closes: number
}

const push: TopUpKind = {
  isPushed: true,
  orderPage: 'pages/aiphone/goPushPay',
  methods: ['alipay', 'wechat'],
  closes: 1,
}

const kinds = {
  wallet: {
    keepsMinimum: true,
    video: '视频',
    orderPage: 'pages/aiphone/gopay',
    methods: ['alipay'],
    closes: 1,
  },
  /** The detail of the call that was owed closes, too. */
  unpaidCall: {
    video: '视讯',
    orderPage: 'pages/aiphone/gopay_video',
    methods: ['alipay', 'wechat'],
    closes: 2,
  },
  push,
  plainPush: { ...push, isPlain: true },
} satisfies Record<string, TopUpKind>

export type TopUpKindName = keyof typeof kinds
export const topUpKinds: Record<TopUpKindName, TopUpKind> = kinds
