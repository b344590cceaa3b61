/*
 * Turns the cost record of a call into labelled rows, one list about the call and one about its
 * money. A detail that the record lacks keeps its row with an undefined value, while a row that
 * does not apply is `false`.
 */
import { numFilter } from '@/core/format'
import type { CostInfo } from '@/features/money/wallet'
import type { Facts } from '@/ui'
import { callLength } from '../callLength'

/**
 * Type 0, the default below, has no entry, so a call without a type gets no call type and the bare
 * label "余额".
 */
const types: Record<number, { call: string; account: string }> = {
  1: { call: '视讯通话', account: '视讯电话' },
  2: { call: '语音通话', account: '语音电话' },
  3: { call: '视讯电话', account: '视讯会见' },
}

/** What the server has not told is left empty. */
const inYuan = (amount?: number | string) => (amount == null ? undefined : `${numFilter(amount)}元`)

export const callFacts = ({ alias, startTm, callLen, type = 0 }: CostInfo): Facts => [
  { label: '来电单位', value: alias },
  { label: '来电时间', value: startTm },
  { label: '通话时长', value: callLen == null ? undefined : callLength(callLen) },
  { label: '通话类型', value: types[type]?.call },
]

export function moneyFacts({
  consumeAcount,
  pattern,
  audioObject: voice,
  balance,
  type = 0,
}: CostInfo): Facts {
  // Both fee rows draw on this one amount. For 5 yuan with both patterns "prison", the first says
  // "0元" and the second still "5.00元".
  const fee = inYuan(consumeAcount)
  const fees: Facts =
    voice && Object.keys(voice).length
      ? [
          { label: '本次费用', value: pattern === 'prison' && voice.pattern === 'prison' ? '0元' : fee },
          { label: type === 2 ? '语音费用' : '视讯费用', value: fee },
          voice.experience === '1' && { label: '语音模式', value: '体验模式' },
        ]
      : [{ label: '本次通话费用', value: fee }]
  // A balance of -4.2 adds a row with "4.20元" still to pay; a balance of exactly 0 adds none.
  return [
    ...fees,
    { label: `${types[type]?.account ?? ''}余额`, value: inYuan(balance) },
    balance < 0 && { label: '还需支付(含语音费用)', value: inYuan(-balance), isAlert: true },
  ]
}
