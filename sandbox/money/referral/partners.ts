/*
 * Answers for a family's standing as a partner: its level, the people it has invited and its way
 * up. `standingOf` derives everything from the stored partner and last month's commissions, and
 * the application relies on the same result that the app is shown. An application marks the
 * partner as applying and hands a review to the clock; its outcome changes the same stored object.
 */
import { panelPages } from '../../server/panelPages'
import '../../help/service'
import type { endpoints } from '../../../src/features/money/referral/endpoints'
import { dayText, review } from '../../server/clock'
import { needs, ok, okByCode, operations, page, refuse } from '../../server/operations'
import { state } from '../../server/state'
import { picture } from '../../world/files'
import { type Account, mustBe } from '../../world/people'
import { couponsOf } from '../coupons/coupons'
import { commissionsOf, sumOf } from './income'

/** Somebody whom a partner has invited; `by` names who did it for them, one step further down. */
export interface Invited {
  name: string
  bindTime: string
  /**
   * Refers to another invited person by name, as the counts in `listed` do too, so names have to
   * be unique within one partner's list.
   */
  by?: string
}

interface Partner {
  level: number
  /** Paid in money, in coupons, or, from before the coupons, in both. */
  scheme: 'money' | 'coupons' | 'both'
  invited: Invited[]
  /**
   * Set by an application and cleared by either outcome of its review. While it is set, a second
   * application is refused.
   */
  isApplying?: boolean
}

/** By family. Who is not in here is a beginner, paid in coupons. */
export const partners = state<Record<string, Partner>>('partners', () => ({}))
/**
 * The fallback is a new object on each call and is not stored, so changing it would leave no trace
 * in the state.
 */
const partnerOf = ({ id }: Account): Partner => partners[id] ?? { level: 1, scheme: 'coupons', invited: [] }

const directOf = (account: Account) => partnerOf(account).invited.filter(({ by }) => !by)
const indirectOf = (account: Account) => partnerOf(account).invited.filter(({ by }) => by)

/** What each of the higher levels asks for. */
const levels = [
  { id: 'level-2', levels: 2, directNumber: 2, indirectNumber: 0, teamAmount: 100 },
  { id: 'level-3', levels: 3, directNumber: 10, indirectNumber: 20, teamAmount: 2000 },
]

function standingOf(account: Account) {
  const { level, scheme, isApplying } = partnerOf(account)
  // Going back as many days as the month has counted reaches the last day of the month before. On
  // 15 March that is 28 or 29 February, and on 1 January it is 31 December of the old year.
  const lastMonth = dayText(-Number(dayText().slice(8))).slice(0, 7)
  // All of last month's orders count towards the team amount, settled or not, because the level
  // depends on what was paid and not on what was earned.
  const orders = commissionsOf(account).filter(({ orderTime }) => orderTime.startsWith(lastMonth))
  const own = {
    oldCommissionUser: scheme === 'both' ? 'Y' : 'N',
    directNumber: directOf(account).length,
    indirectNumber: indirectOf(account).length,
    lastMonthActuallyAmount: sumOf(orders, 'actuallyAmount'),
  }
  // Undefined at the highest level, which makes `levelUpCondition` 2. Otherwise 3 means an
  // application is running, 1 that all three thresholds are met and 0 that they are not. The
  // running application is tested before the thresholds, so it shows as 3 even when they are met.
  const next = levels.find((one) => one.levels === level + 1)
  const isReached =
    next &&
    own.directNumber >= next.directNumber &&
    own.indirectNumber >= next.indirectNumber &&
    own.lastMonthActuallyAmount >= next.teamAmount
  return {
    nowLevel: {
      levels: level,
      commissionStatus: scheme === 'coupons' ? 'N' : 'Y',
      couponStatus: scheme === 'money' ? 'N' : 'Y',
    },
    nextLevel: next,
    myInviteCommission: own,
    levelUpCondition: !next ? 2 : isApplying ? 3 : isReached ? 1 : 0,
  }
}

function listed(account: Account, people: Invited[]) {
  // Commissions are matched to a person by name. `directNumber` counts those whom this person
  // brought in: with 平安是福 invited by 小梅, the row of 小梅 shows 1.
  const rows = people.map(({ name, bindTime, by }) => ({
    tmCommunityUser: { nickName: name },
    superiorTmCommunityUser: by && { nickName: by },
    bindTime,
    supplyAmount: sumOf(
      commissionsOf(account).filter(({ supplyName }) => supplyName === name),
      'commissionAmount',
    ),
    directNumber: indirectOf(account).filter((one) => one.by === name).length,
  }))
  return okByCode(page(rows, {}))
}

panelPages('邀请', {
  申请升级: 'pages/myProperty/distribution/upgrade',
  我的伙伴: 'pages/myProperty/distribution/myPartner',
  邀请码: 'pages/myProperty/distribution_two/myCode',
})

export default operations<typeof endpoints>({
  getMyLevel: ({ caller }) => ok({ data: standingOf(caller) }),
  getMyDirectPartner: ({ caller }) => listed(caller, directOf(caller)),
  getMyIndirectPartner: ({ caller }) => listed(caller, indirectOf(caller)),

  getMyPartnerInCoupon({ caller }) {
    const earned = couponsOf(caller).filter(({ scene }) => scene === 3)
    return okByCode({
      couponNumber: earned.length,
      couponAmount: earned.reduce((sum, { conValue }) => sum + conValue, 0),
      directNumber: directOf(caller).length,
    })
  },

  tmCommissionPartnerApply: needs('userId levelId applySource', ({ caller, data }) => {
    mustBe(caller, data.userId)
    const { nextLevel, levelUpCondition } = standingOf(caller)
    if (levelUpCondition === 3) return refuse('您的申请正在审核中')
    // The level asked for must be the very next one, so a stale or skipped level id is refused
    // even when the thresholds are met.
    if (levelUpCondition !== 1 || nextLevel?.id !== data.levelId) return refuse('还未达到升级条件')
    // A family without an entry has invited nobody and was refused above, so this is the stored
    // partner and the mark persists.
    const partner = Object.assign(partnerOf(caller), { isApplying: true })
    review({
      title: `${caller.name}的合伙人升级`,
      // Approval also turns the scheme to money, whatever it was before. A refusal keeps level and
      // scheme and lets the family apply again.
      approve: () => Object.assign(partner, { level: partner.level + 1, scheme: 'money', isApplying: false }),
      refuse: () => Object.assign(partner, { isApplying: false }),
    })
    return ok('')
  }),

  invitationSet: ({ server }) =>
    okByCode({
      data: [{ cover: picture(server, '邀请有礼', '500x400'), shareDesc: '送您一张5元寄信优惠券' }],
    }),

  /** The invitation code. The service's own QR code stands in for the picture that WeChat would draw. */
  updateWallet: needs('scene page width', ({ caller, data, server }) => {
    mustBe(caller, data.scene)
    return okByCode({
      url: `${server}files/qrCode`,
      openlink: `https://mini.tamsel.example/invitation/${caller.id}`,
    })
  }),
})
