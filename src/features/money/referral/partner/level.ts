import { whileLoading } from '@/core/notices'
import { openPage, useGoOn } from '@/core/pages'
import { askAccepted, askResult, endpointTable, tellFailure } from '@/core/server'
import { useAction } from '@/core/use'

/** What a level asks for; 0 or nothing where it does not. */
type Conditions = Partial<
  Record<'directAmount' | 'indirectAmount' | 'directNumber' | 'indirectNumber' | 'teamAmount', number | null>
>

export interface PartnerLevel {
  /** With "Y" the level earns money, and coupons. */
  nowLevel: { levels: number; commissionStatus?: string; couponStatus?: string }
  nextLevel?: (Conditions & { id: string; levels: number }) | null
  myInviteCommission?: {
    /** "Y" for a partner from before the coupons. */
    oldCommissionUser?: string
    directNumber?: number
    indirectNumber?: number
    lastMonthActuallyAmount?: number
  } | null
  /** 1 the next level can be applied for, 2 there is none, 3 it has been applied for. */
  levelUpCondition?: number
}

export async function getMyLevel(): Promise<PartnerLevel> {
  const level = (await askAccepted<{ data?: Partial<PartnerLevel> } | null>(endpointTable.getMyLevel))?.data
  const { nowLevel, levelUpCondition } = level ?? {}
  return {
    ...level,
    nowLevel: { ...nowLevel, levels: Number(nowLevel?.levels ?? 0) },
    levelUpCondition: Number(levelUpCondition ?? 0),
  }
}

export const levels: Record<number, { partner: string; user: string; rules: number }> = {
  1: { partner: '普通分销合伙人', user: '普通用户', rules: 28 },
  2: { partner: '高级分销合伙人', user: '高级用户', rules: 282 },
  3: { partner: '超级分销合伙人', user: '超级用户', rules: 283 },
}

/** What a partner is paid in. Those from before the coupons get both, as long as they stay at the first level. */
export function rewardsOf({ nowLevel, myInviteCommission }: PartnerLevel) {
  const { levels, commissionStatus, couponStatus } = nowLevel
  const getsBoth = myInviteCommission?.oldCommissionUser === 'Y' && commissionStatus === 'Y' && levels === 1
  return { money: getsBoth || couponStatus === 'N', coupons: getsBoth || couponStatus === 'Y' }
}

export const openRules = (id?: number) => openPage('pages/myProperty/distribution/agreement', { id })

/** Opens the rules of the level that the partner has now. */
export function useOwnRules() {
  const goOn = useGoOn()
  return useAction(async () => {
    const level = await whileLoading(getMyLevel).catch((failure) => tellFailure(failure, '网络连接失败'))
    if (level) await goOn(() => openRules(levels[level.nowLevel.levels]?.rules))
  }).run
}

export const getMyPartnerInCoupon = async () =>
  (await askResult<Partial<Record<'couponNumber' | 'directNumber' | 'couponAmount', number>> | null>(
    endpointTable.getMyPartnerInCoupon,
  )) ?? {}

/** The way to the next level, in the order in which the server names it. For two of them it tells no figure. */
export function tasksOf({ nextLevel, myInviteCommission: own }: PartnerLevel) {
  const tasks: Record<string, (target: number) => { label: string; figure?: number }> = {
    directAmount: (target) => ({ label: `直邀伙伴总金额达到${target}` }),
    indirectAmount: (target) => ({ label: `间接伙伴总金额达到${target}` }),
    directNumber: (target) => ({ label: `拥有直邀伙伴${target}人`, figure: own?.directNumber }),
    indirectNumber: (target) => ({ label: `拥有间接伙伴${target}人`, figure: own?.indirectNumber }),
    teamAmount: (target) => ({
      label: `团队上月订单实付总额达到${target}元`,
      figure: own?.lastMonthActuallyAmount,
    }),
  }
  return Object.entries(nextLevel ?? {}).flatMap(([field, value]) => {
    const target = Number(value)
    const task = target ? tasks[field]?.(target) : undefined
    return task ? { ...task, target, percent: Math.min(100, ((task.figure ?? 0) / target) * 100) } : []
  })
}
