import { sendOnce } from '@/core/sending'
import { askResult, endpointTable } from '@/core/server'
import { askPage } from '@/core/use'
import type { CouponTerms } from '../pickRule'

/** A coupon that can be claimed. */
export interface CouponOffer extends CouponTerms {
  id: string
  name: string
  thresholdDesc?: string
  /** How long it can still be claimed, or "已结束". */
  restGetTime?: string
  /** "已开始", or how long it is until then: "01:30:00", or a text with "天". */
  restBeginTime?: string | null
  /** How many are left, and the share that is gone. */
  usableNum: number
  restPercent?: string
  /** How many this family has claimed, and may. */
  getNum: number
  oneLimited: number
  /** Set once the family has claimed one. */
  validTime?: string | null
}

export async function offerPage(pageNo: number) {
  const { rows, pageCount } = await askPage<CouponOffer>(endpointTable.discCard, { pageNo, pageSize: '10' })
  return {
    rows: rows.filter((offer) => offer.usableNum > 0 && !offer.restBeginTime?.includes('天')),
    pageCount,
  }
}

export const offerById = async (id: string) =>
  (await askPage<CouponOffer>(endpointTable.discCard, { id })).rows[0]

/** Until claiming begins; 0 where no time is named. */
export const secondsToBegin = ({ restBeginTime }: CouponOffer) =>
  restBeginTime && restBeginTime.indexOf(':') > 0
    ? restBeginTime.split(':').reduce((sum, part) => sum * 60 + Number(part), 0)
    : 0

const claimedOf = async (id: string) => Number((await offerById(id))?.getNum ?? 0)

/** The server keeps count of the claims, and tells nothing else of them. */
export const claims = sendOnce<Pick<CouponOffer, 'id' | 'name'>, string, { before: number }>({
  name: 'sentCouponClaim',
  noteBefore: async ({ id }) => ({ before: await claimedOf(id) }),

  async send({ id }) {
    await askResult(endpointTable.getCoupon, { couponId: id })
    return id
  },

  find: async ({ id, before }) => ((await claimedOf(id)) > before ? [id] : []),
})
