/*
 * Puts into words what a call has cost. `feeTexts` refuses an unknown pay mode, then lets the sign
 * of the balance choose between the settled and the owed texts. Both take their sums from
 * `feesOf`, which leaves out what the unit pays, and both build their lines from pieces that may
 * be `false` and are dropped at the end. A tip turns the shown amount to zero and carries the
 * price itself.
 */
import { addMoney, numFilter, yuan } from '@/core/format'
import { type CallPart, type CostInfo, discountOf, withPrice } from '@/features/money/wallet'
import { callLength } from '../callLength'

export type PaidCallKind = 'videoPhone' | 'warden'

/** What the page after a call says of its fee. */
interface FeeTexts {
  /** "bill": the call waits for its own payment; "short": its account has gone below zero. */
  is: 'settled' | 'bill' | 'short'
  title: string
  /** Above the amount. */
  label: string
  amount: string
  lines: string[]
}

/** What the unit pays for costs the family nothing. */
const isCharged = (part?: CallPart): part is CallPart => Boolean(part && part.pattern !== 'prison')

/**
 * `own` adds up only the parts that the family pays, `total` both parts whoever pays. With video
 * at 6 paid by the unit and voice at 2, `own` is "2.00" and `total` "8.00".
 */
function feesOf(charge: CostInfo) {
  const voice = charge.audioObject
  // A missing voice fee counts as zero, and a voice part without a fee is left out of the sum and
  // the breakdown.
  const hasVoiceFee = Number(voice?.consumeAcount ?? 0) !== 0
  const charged = [charge, hasVoiceFee ? voice : undefined].filter(isCharged)
  return {
    hasVoiceFee,
    /** Nothing when no part is charged. */
    own: charged.length ? numFilter(addMoney(...charged.map((part) => part.consumeAcount ?? 0))) : undefined,
    total: numFilter(Math.abs(addMoney(charge.consumeAcount ?? 0, voice?.consumeAcount ?? 0))),
  }
}

/**
 * Empty pieces go before the joining, so no stray comma stays. With nothing left the result is an
 * empty string, which `present` drops in turn.
 */
const joined = (...parts: (string | false | undefined)[]) => parts.filter(Boolean).join(',')
const present = (...lines: (string | false)[]) => lines.filter((line): line is string => Boolean(line))

/**
 * The voice length depends on the part having a pattern, not on its fee, so free voice is still
 * listed.
 */
const lengthLine = ({ callLen, audioObject: voice }: CostInfo, colon = '') =>
  joined(
    `本次视频通话时长${colon}${callLength(callLen)}`,
    voice?.pattern && `语音通话时长${colon}${callLength(voice.callLen)}`,
  )

function settled(charge: CostInfo, kind: PaidCallKind, tip: string): FeeTexts {
  const { own, hasVoiceFee } = feesOf(charge)
  const isWarden = kind === 'warden'
  const colon = isWarden ? ':' : ''
  // `false` for a part that the unit pays, so the breakdown names only what is charged.
  const part = (name: string, one?: CallPart) => isCharged(one) && `${name}${colon}${yuan(one.consumeAcount)}`
  const breakdown = hasVoiceFee && joined(part('视讯费用', charge), part('语音费用', charge.audioObject))
  // A warden's call shows no discount, and 0 suppresses the line below.
  const discount = isWarden ? 0 : discountOf(charge)
  return {
    is: 'settled',
    title: isWarden ? '通话结束' : '消费金额',
    label: `本次费用${breakdown ? colon : ''}`,
    amount: (!tip && own) || '0.00',
    lines: present(
      !tip && breakdown,
      !tip && discount !== 0 && `本次优惠费用${discount}元`,
      lengthLine(charge, colon),
      withPrice(tip, own ?? '0'),
    ),
  }
}

function owed(charge: CostInfo, kind: PaidCallKind, tip: string): FeeTexts {
  const { balance, audioObject: voice } = charge
  const { own, total, hasVoiceFee } = feesOf(charge)
  // A warden's call is treated as prepaid whatever its record says, so it never becomes a bill.
  const payMode = kind === 'warden' ? 'prePayment' : charge.payMode
  // A post-paid call owes its whole fee; otherwise the debt is the negative balance turned round,
  // so -4.2 gives "4.20".
  const amount = payMode === 'postPayment' ? total : numFilter(-balance)
  const isAllPrepaid = payMode === 'prePayment' && hasVoiceFee && isCharged(charge) && isCharged(voice)
  // A tip hides this line, except for a prepaid call whose video and voice are both charged to the
  // family.
  const hasBalanceLine = (kind === 'warden' || Boolean(voice)) && (!tip || isAllPrepaid)
  const common = {
    amount: tip ? (payMode === 'deposit' ? '0.0' : '0.00') : amount,
    lines: present(
      hasBalanceLine && `本次通话费用${own ?? ' 0 '}元，余额${numFilter(balance)}元`,
      lengthLine(charge),
      withPrice(tip, amount),
    ),
  }
  if (payMode === 'postPayment') return { ...common, is: 'bill', title: '消费金额', label: '本次费用' }
  const label = hasVoiceFee ? '还需支付(含语音和视讯费用)' : '还需支付(含语音费用)'
  return { ...common, is: 'short', title: '余额不足', label }
}

/** While the server has a `tip`, calls are shown as free and the tip names their price. Nothing for an unknown pay mode. */
export function feeTexts(charge: CostInfo, kind: PaidCallKind, tip = '') {
  // Wardens' calls pass without a look at the pay mode, since `owed` sets one for them.
  const isKnown = kind === 'warden' || ['prePayment', 'postPayment', 'deposit'].includes(charge.payMode ?? '')
  // A balance of exactly 0 counts as settled.
  return isKnown ? (charge.balance < 0 ? owed : settled)(charge, kind, tip) : undefined
}
