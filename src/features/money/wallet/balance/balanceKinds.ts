import type { Route } from '@/core/pages'
import type { SubAccount } from '../balances'

/** Everything in which one balance page differs from another. */
export interface BalanceKind {
  title: string
  /** Without one it shows the whole wallet, which a family that pays by deposit can only withdraw. */
  account?: SubAccount
  withdrawal: Route
  /** What its arrow opens; otherwise that leads to the my tab. */
  parent?: Route
}

const kinds = {
  video: { title: '视频电话余额', account: 'VIDEO', withdrawal: 'pages/cashOut/main' },
  voice: {
    title: '语音账户余额',
    account: 'VOICE',
    withdrawal: 'pages/myPackage/otherService/voiceService',
    parent: 'pages/myPackage/otherService/voiceAmountInfo',
  },
  letter: {
    title: '信件账户余额',
    account: 'LETTER',
    withdrawal: 'pages/myPackage/otherService/letterService',
    parent: 'pages/myPackage/otherService/letterAmountInfo',
  },
  byDeposit: { title: '余额', withdrawal: 'pages/cashOut/main' },
} satisfies Record<string, BalanceKind>

export type BalanceKindName = keyof typeof kinds
export const balanceKinds: Record<BalanceKindName, BalanceKind> = kinds
