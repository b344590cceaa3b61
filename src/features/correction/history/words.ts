import type { CheckRollRecord } from './rollCalls'

export const kinds: Record<string, string | undefined> = {
  auto: '线上点名',
  address_book: '自动点名',
  dial_plate: '手动点名',
}

export type RollCallState = Pick<CheckRollRecord, 'isUnusual' | 'isReplenish'>

export function titleOf({ isUnusual, isReplenish }: RollCallState) {
  const isMadeUp = isReplenish === 1
  if (isUnusual === 2) return isMadeUp ? '已提交补点名' : '已提交'
  const outcome = isUnusual === 1 ? '异常' : '正常'
  if (!isMadeUp) return `点名${outcome}`
  return isUnusual === 1 ? '补点名点名异常' : '补点名正常'
}
