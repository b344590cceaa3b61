/*
 * Runs a daily sign-in that earns gold and a shop that takes gold for coupons. Both rest on one
 * list of movements: a sign-in or a streak reward adds gold, an exchange takes it away, and
 * balance, streak, remaining stock and a family's limit are worked out from that list when asked.
 * The of field tells what a movement was for, so sign-ins, rules and products must not share a
 * value there. The two first-day blocks fill the shop and give the demo family a history of
 * sign-ins.
 */
import type { endpoints } from '../../src/features/days/dailyGold/endpoints'
import { settings } from '../../src/settings'
import { type CouponKind, couponKinds, giveCoupon } from '../money/coupons/coupons'
import { asAt, dayText, now, timeText } from '../server/clock'
import { needs, ok, operations, page, refuse } from '../server/operations'
import { onFirstDay, state } from '../server/state'
import { demoFamily } from '../world/demoFamily'
import { served } from '../world/files'
import { type Account, accounts } from '../world/people'
import { scene } from '../world/scenes'

/** What came and went; everything else is counted from it. */
interface Movement {
  id: string
  account: string
  /** A day's sign-in, or the id of the rule or the product. */
  of: string
  operateName: string
  drawTime: string
  /**
   * Negative when gold is spent.
   */
  gold: number
}

const activityId = '1'
const signing = 'signing in'
/**
 * One entry for each day of the seven, 100 in all; signIn picks by the number of days signed
 * before today.
 */
const dayGold = [5, 5, 10, 10, 15, 15, 40]
const longRules = [
  { id: 'rule-3', longDay: 3, gold: 20 },
  { id: 'rule-7', longDay: 7, gold: 50 },
  { id: 'rule-30', longDay: 30, gold: 300 },
]

/** The newest first. */
export const goldMovements = state<Movement[]>('goldMovements', () => [])
const withReminder = state<string[]>('signInReminders', () => [demoFamily.id])

/**
 * Without a second argument each movement's of is compared with itself, so all of the account's
 * movements pass.
 */
const movementsOf = ({ id }: Account, of?: string) =>
  goldMovements.filter((one) => one.account === id && (of ?? one.of) === one.of)
const goldOf = (account: Account) => movementsOf(account).reduce((sum, { gold }) => sum + gold, 0)

function move({ id: account }: Account, gold: number, of: string, operateName: string) {
  // The id follows the list's length, so it stays unique as long as no movement is removed.
  const id = `gold-${goldMovements.length + 1}`
  goldMovements.unshift({ id, account, of, operateName, drawTime: timeText(), gold })
}

const signedDays = (account: Account) =>
  movementsOf(account, signing).map(({ drawTime }) => drawTime.slice(0, 10))

/** How many days without a gap, up to today or, until today is signed, yesterday. */
function daysInARow(account: Account) {
  const days = signedDays(account)
  // An unsigned today does not break the run, it just starts the count at yesterday. With today
  // open and the three days before it signed, first is 1 and count ends at 3.
  const first = days.includes(dayText()) ? 0 : 1
  let count = 0
  while (days.includes(dayText(-first - count))) count++
  return count
}

/** How many of the current seven are signed. */
function daysOfSeven(account: Account) {
  const count = daysInARow(account)
  // A plain remainder would empty the row on the seventh day. With 7 in a row and today signed the
  // result is (6 % 7) + 1 = 7; the next morning, before signing, it is 7 % 7 = 0 and a new row
  // begins.
  const isWholeToday = count > 0 && signedDays(account).includes(dayText())
  return isWholeToday ? ((count - 1) % 7) + 1 : count % 7
}

/** Answers false when the day is signed already. */
function signIn(account: Account) {
  if (signedDays(account).includes(dayText())) return false
  // Today is not yet signed here, so daysOfSeven gives 0 to 6 and the index fits: six days up to
  // yesterday earn dayGold[6] = 40.
  move(account, dayGold[daysOfSeven(account)]!, signing, '每日签到')
  return true
}

interface Product {
  productId: string
  gold: number
  stock: number
  /** So many for each family. */
  most: number
  couponId: string
}

const products = state<Product[]>('goldProducts', () => [])

function productRow({ productId, gold, stock, most, couponId }: Product, server: string, family?: Account) {
  // The stored stock is not counted down; an exchange by any family lowers remain through its
  // movement. Without a family nothing counts as own, and drawNum equals most.
  const taken = goldMovements.filter(({ of }) => of === productId)
  const own = taken.filter(({ account }) => account === family?.id)
  const { name, conValue } = couponKinds.find(({ id }) => id === couponId)!
  const lines = [`${conValue}元`, name]
  return {
    activityId,
    productId,
    productName: lines.join(''),
    gold,
    remain: stock - taken.length,
    drawNum: most - own.length,
    omitImg: scene(server, 'tile', { lines: [lines[0]!], picture: 'letter', look: 'dawn' }),
    imgUrl: (['letter', 'family'] as const).map((picture) =>
      scene(server, 'banner', {
        lines,
        note: picture === 'letter' ? '金币兑好礼' : '',
        picture,
        look: 'dawn',
      }),
    ),
    note: `<p>下单时立减${conValue}元，无门槛，兑换后30天内有效。</p><p>每个家庭最多兑换${most}张，金币不退回。</p>`,
  }
}

const services: [sceneClass: CouponKind['sceneClass'], name: string][] = [
  [22, '写信券'],
  [23, '明信片券'],
  [24, '家信券'],
  [21, '商品通用券'],
]

onFirstDay('goods for gold', () => {
  for (const conValue of [2, 5, 10]) {
    for (const [sceneClass, name] of services) {
      const id = `gold-${sceneClass}-${conValue}`
      // Kind and product are added as a pair, since productRow needs the kind. Prices are 40, 100
      // and 200 gold for 2, 5 and 10 yuan; the first product takes its id from the settings while
      // its coupon keeps the built one.
      couponKinds.push({ id, name, conValue, threshold: null, sceneClass, stock: 0, oneLimited: 0 })
      products.push({
        productId: products.length ? id : settings.defaultGoldProduct,
        gold: conValue * 20,
        stock: id === 'gold-24-2' ? 0 : 20,
        most: conValue === 2 ? 2 : 1,
        couponId: id,
      })
    }
  }
})

onFirstDay('demo gold', () => {
  const mother = accounts.find(({ id }) => id === demoFamily.id)!
  // The oldest day goes first, as each sign-in counts the ones before it. The result is 70 gold
  // and six days in a row up to yesterday, so signing today earns 40.
  for (const days of [41, 40, 6, 5, 4, 3, 2, 1])
    asAt(now().getTime() - days * 24 * 3600_000, () => signIn(mother))
})

/** A coin, as wide as high, about the middle of its place. */
const coin = (x: number, y: number, size: number) =>
  `<g transform="translate(${x} ${y}) scale(${size / 100})"><circle r="50" fill="#f08c1e"/><circle r="42" fill="#ffc445"/><path d="M0-24 24 0 0 24-24 0z" fill="#fff3d6"/></g>`

const entrance = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 102 121">${coin(51, 46, 84)}
<rect x="5" y="76" width="92" height="42" rx="21" fill="#b3500a"/>
<text x="51" y="106" font-family="sans-serif" font-size="28" font-weight="700" fill="#fff" text-anchor="middle">签到</text></svg>`

const cover = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 750 520">
<defs><linearGradient id="ground" x2="0" y2="1"><stop stop-color="#ffd9b3"/><stop offset="1" stop-color="#f4f7fb"/></linearGradient></defs>
<rect width="750" height="520" fill="url(#ground)"/><g fill="#fff" opacity=".3"><circle cx="750" r="270"/><circle cx="750" r="170"/></g><circle cx="750" r="84" fill="#ffc98a"/></svg>`

export default operations<typeof endpoints>({
  siginActivity: ({ server }) =>
    ok({
      id: activityId,
      name: '每日签到',
      enterImg: served(server, 'sign-in-entrance', () => entrance),
      coverImg: served(server, 'sign-in-cover', () => cover),
      status: 'ON',
    }),

  userSign: needs('activityId', ({ caller }) => {
    // signIn must run before the streak is counted, or today could not complete a rule. The ids
    // below include rewards already claimed.
    const signStatus = signIn(caller) ? 1 : 2
    const reached = longRules.filter(({ longDay }) => longDay <= daysInARow(caller))
    return ok({ signStatus, longIds: reached.map(({ id }) => id) })
  }),

  signList: needs('id', ({ caller }) => {
    const signed = daysOfSeven(caller)
    return ok({
      activitySigns: dayGold.map((gold, at) => ({
        name: `第${at + 1}天`,
        gold,
        isDraw: at < signed ? 'Y' : 'N',
      })),
      activityLongSigns: longRules.map((rule) => ({ ...rule, name: '额外奖励' })),
    })
  }),

  userGold: ({ caller }) =>
    ok({ gold: goldOf(caller), signWarn: withReminder.includes(caller.id) ? 'Y' : 'N' }),

  signWarn: needs('signWarn', ({ caller, data }) => {
    const others = withReminder.filter((id) => id !== caller.id)
    // Replaces the contents, as the shared list itself must stay the same object; leaving the
    // caller out first keeps an id from standing there twice.
    withReminder.splice(0, withReminder.length, ...others, ...(data.signWarn === 'Y' ? [caller.id] : []))
    return ok('')
  }),

  signCalendar: needs('activityId', ({ caller }) =>
    ok(signedDays(caller).map((day) => ({ signTimeFormat: day.replace(/(.*)-(.*)-(.*)/, '$1年$2月$3日') }))),
  ),

  longSign: needs('activityId ruleId', ({ caller, data }) => {
    const rule = longRules.find(({ id }) => id === data.ruleId)
    const days = daysInARow(caller)
    if (!rule || rule.longDay > days) return refuse('连续签到天数不足')
    // How far back a claim blocks another depends on the run's length, so a new run after a long
    // gap can earn the same reward again.
    const isClaimed = movementsOf(caller, rule.id).some(({ drawTime }) => drawTime > dayText(-days))
    if (isClaimed) return ok('', { code: 601, message: '该奖励已领取' })
    move(caller, rule.gold, rule.id, `连续签到${rule.longDay}天奖励`)
    return ok('')
  }),

  goldRecord: needs('dateTime', ({ caller, data }) =>
    ok(
      movementsOf(caller).filter(
        ({ drawTime }) => drawTime.replace(/^(\d+)-(\d+).*/, '$1年$2月') === data.dateTime,
      ),
    ),
  ),

  activityProduct: needs('page.pageNo page.pageSize data', ({ caller, data, server }) =>
    ok(
      page(
        products.map((one) => productRow(one, server, caller)),
        data.page,
      ),
    ),
  ),

  getActivityProduct: needs('activityId productId', ({ data, server, visitor }) => {
    const found = products.find(({ productId }) => productId === data.productId)
    // An unknown product is answered with no data instead of a refusal.
    return ok(found && productRow(found, server, visitor))
  }),

  coinproduct: needs('activityId productId', ({ caller, data, server }) => {
    const found = products.find(({ productId }) => productId === data.productId)
    if (!found) return refuse('该商品已下架')
    const { productName, remain, drawNum } = productRow(found, server, caller)
    if (remain <= 0) return refuse('该商品已经兑换完')
    if (drawNum <= 0) return refuse('已超过最大领取数量')
    // The service calls this a success, too: only its code says no.
    if (goldOf(caller) < found.gold) return ok('', { code: 0, message: '金币不足' })
    // The product's id in the movement is what lowers remain and drawNum from now on. With 70
    // gold, one exchange for 40 leaves 30, and a second is turned down for lack of gold even where
    // two are allowed.
    move(caller, -found.gold, found.productId, `兑换${productName}`)
    giveCoupon(caller, found.couponId)
    return ok('')
  }),
})
