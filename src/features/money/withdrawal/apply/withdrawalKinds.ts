import type { SubAccount } from '@/features/money/wallet'

/** Everything in which one withdrawal page differs from another. */
export interface WithdrawalKind {
  title: string
  walletType: SubAccount
  /** Above the amount. */
  label?: string
  /** Said when there is nothing to withdraw, in place of the account's name. */
  empty?: string
  /** Asked as the page opens; such a page does not ask again at the end. */
  warning?: string
}

const kinds = {
  video: { title: '余额提现', walletType: 'VIDEO' },
  voice: { title: '语音账户余额提现', walletType: 'VOICE' },
  letter: { title: '信件账户余额提现', walletType: 'LETTER' },
  videoWarned: {
    title: '余额提现',
    walletType: 'VIDEO',
    label: '视讯电话提现金额(元)',
    empty: '提现账户金额不足，无法提现',
    warning: '余额提现后，您将无法接听亲属来电、发送信件，请谨慎操作，是否取消本次提现？',
  },
} satisfies Record<string, WithdrawalKind>

export type WithdrawalKindName = keyof typeof kinds
export const withdrawalKinds: Record<WithdrawalKindName, WithdrawalKind> = kinds
