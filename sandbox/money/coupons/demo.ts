/*
 * Stocks the coupon centre for the demo and gives the demo family coupons in different states. The
 * kinds cover offers that are open, about to open and days away, and kinds that are only given.
 */
import { dayText, now } from '../../server/clock'
import { onFirstDay } from '../../server/state'
import { demoFamily } from '../../world/demoFamily'
import { accounts } from '../../world/people'
import { type CouponKind, couponKinds, giveCoupon } from './coupons'

/**
 * Unless own says otherwise, there are 20 of a kind and a family may claim one.
 */
const kind = (
  id: string,
  name: string,
  [conValue, threshold]: [off: number, from: number | null],
  sceneClass: CouponKind['sceneClass'],
  own: Partial<CouponKind> = {},
): CouponKind => ({ id, name, conValue, threshold, sceneClass, stock: 20, oneLimited: 1, ...own })

onFirstDay('demo coupons', () => {
  // Negative hours lie in the past: -48 makes an offer that opened two days ago.
  const inHours = (hours: number) => now().getTime() + hours * 3600_000
  couponKinds.push(
    kind('letter-8', '写信满减券', [8, 30], 22, { begins: inHours(-48) }),
    kind('postcard-2', '明信片立减券', [2, null], 23, { begins: inHours(-48), oneLimited: 2 }),
    kind('all-6', '限时通用券', [6, 20], 21, { begins: inHours(1) }),
    kind('letter-20', '节日写信券', [20, 60], 22, { begins: inHours(5 * 24) }),
    kind('welcome-3', '新人通用券', [3, null], 21),
    kind('letter-10', '长信满减券', [10, 50], 22),
    kind('message-2', '家信优惠券', [2, 5], 24),
    kind('invitation-5', '邀请有礼券', [5, null], 21),
  )

  const mother = accounts.find(({ id }) => id === demoFamily.id)!
  // Its last day was ten days ago, so it shows as expired.
  giveCoupon(mother, 'letter-10', { validTime: dayText(-10) })
  // Any order text makes the coupon count as used; this one is a label.
  giveCoupon(mother, 'invitation-5', { scene: 3, order: 'an earlier letter' })
  giveCoupon(mother, 'invitation-5', { scene: 3 })
  // Given last, these stand at the front of the list, with welcome-3 first.
  for (const id of ['message-2', 'letter-10', 'welcome-3']) giveCoupon(mother, id)
})
