import { isBegunAmount } from '@/core/format'
import type { Problem } from '@/ui'

export const presets = ['50', '100', '150', '200', '250', '300', '400', '450']

const hasTooManyDecimals = (amount: string): Problem => [!isBegunAmount(amount), '预存金额不能超过两位小数']
const isTooLittle = (amount: string): Problem => [Number(amount) < 1, '预存金额不能低于1元']

/** While people type. */
export const typedProblems = (amount: string, limit: number): Problem[] => [
  [Number(amount) > limit, '预存金额不能超出预存额度'],
  isTooLittle(amount),
  hasTooManyDecimals(amount),
]

/** Before the fee is asked for. */
export const amountProblems = (amount: string, limit: number): Problem[] => [
  hasTooManyDecimals(amount),
  [Number(amount) <= 0, '请输入正确金额'],
  isTooLittle(amount),
  [Number(amount) > limit, '超出汇款限额'],
]
