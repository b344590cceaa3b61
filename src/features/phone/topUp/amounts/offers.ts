import { accepted, askServer, endpointTable, rowsOf, unrefused } from '@/core/server'
import { withPrice } from '@/features/money/wallet'
import { type Credited, type CreditField, creditsOf } from '../credits'
import type { TopUpKind } from '../topUpKinds'

/** An amount that can be topped up, in yuan. */
export interface RechargeQuota extends Credited {
  id: string
  parId?: string
  /** Its face value, what the family pays, and the gift on top. */
  price: number
  practicalValue: number
  discountAmount?: number
  /** "Y": it is chosen at first. */
  defaultCheck?: string
}

/** Which accounts are wanted; none stands for all. */
export interface AccountFilter {
  accountType: string[]
  hasMinimum?: boolean
}

interface ShortAccounts {
  /** Empty when none is short. */
  msg?: string
  accountType?: string[]
  videoAccountMin?: number
  audioAccountMin?: number
}

/** The accounts that the server finds too low. With `types` "VOICEANDVIDEO" letters do not count. */
export async function shortAccounts(types?: string): Promise<AccountFilter> {
  const reply = await askServer<ShortAccounts | null>(endpointTable.insufficientBalance)
  const { result } = unrefused(reply)
  if (!result?.msg) return { accountType: [] }
  return {
    accountType: rowsOf(result.accountType).filter((name) => types !== 'VOICEANDVIDEO' || name !== 'LETTER'),
    hasMinimum: Number(result.videoAccountMin) > 0 || Number(result.audioAccountMin) > 0,
  }
}

/** The dearest first. */
export async function fetchOffers(
  { isPushed, keepsMinimum }: TopUpKind,
  { accountType, hasMinimum }: AccountFilter,
) {
  const endpoint = isPushed ? endpointTable.getBalanceList_push : endpointTable.getBalanceList_new
  const wish = [1, 2].includes(accountType.length) ? { accountType } : {}
  const { result } = await askServer<RechargeQuota[]>(endpoint, wish)
    .then(accepted)
    // This service keeps its words in `msg`.
    .catch((failure) => Promise.reject({ ...failure, message: failure?.msg || failure?.message }))
  const offers = rowsOf(result).sort((a, b) => b.price - a.price)
  return keepsMinimum && hasMinimum
    ? offers.slice(0, 1).map((only) => ({ ...only, defaultCheck: 'Y' }))
    : offers
}

/** A credit without a tip has no line, and its number is left out. */
export const creditLines = (offer: RechargeQuota, tips: Partial<Record<CreditField, string>>) =>
  creditsOf(offer).flatMap(({ field }, index) => {
    const tip = tips[field]
    return tip ? [`${index + 1}、${withPrice(tip, offer[field] ?? '')}`] : []
  })
