/*
 * Checks that a coupon people choose, or their choice of none, outlasts an automatic look that
 * ends later. The composable runs inside a mounted page, since it relies on page events, and
 * `askPage` is mocked so that each look stays open until the test answers or fails it.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { ref, shallowRef } from 'vue'
import { handBack, openPage, relaunch } from '@/core/pages'
import { mountPages } from '@/core/pages/mountPages'
import { tellFailure } from '@/core/server'
import { askPage, type ListPage } from '@/core/use'
import { type Coupon, pickedCoupon } from '@/features/money/coupons'
import { useOrderCoupon } from './useOrderCoupon'

vi.mock('@/core/server', async (original) => ({ ...(await original<object>()), tellFailure: vi.fn() }))
vi.mock('@/core/use', async (original) => ({ ...(await original<object>()), askPage: vi.fn() }))

const couponOf = (conValue: number) =>
  ({ id: `${conValue}`, couponId: `${conValue}`, conValue, sceneClass: 22, status: 'N' }) as Coupon
const [picked, better] = [couponOf(3), couponOf(5)]

const total = ref(0)
let coupons: ReturnType<typeof useOrderCoupon>
mountPages({
  'pages/index/home': () => {},
  'pages/myProperty/coupon': () => {},
  'pages/e_mailbox/topay': () => {
    coupons = useOrderCoupon({ sceneClass: 22, total, ordered: shallowRef() })
  },
})

/** The looks for a coupon that the server has not answered yet. */
let looks: { answer(found: ListPage<Coupon>): void; fail(failure: object): void }[]
/**
 * Takes the newest open look off the list, so that none is answered twice.
 */
const answer = (...rows: Coupon[]) => looks.pop()?.answer({ rows, pageCount: 1 })
const shown = () => coupons.coupon.value?.conValue

beforeEach(async () => {
  looks = []
  vi.mocked(tellFailure).mockReset()
  vi.mocked(askPage).mockImplementation(() => new Promise((answer, fail) => looks.push({ answer, fail })))
  // With a total of 0, `pick` would return before asking, and the wait for one look below would
  // fail.
  total.value = 1000
  await relaunch('pages/index/home')
  await openPage('pages/e_mailbox/topay')
  await vi.waitFor(() => expect(looks).toHaveLength(1))
  answer(picked)
  await vi.waitFor(() => expect(shown()).toBe(3))
})

async function chooseBetter() {
  await openPage('pages/myProperty/coupon')
  await handBack(pickedCoupon, better)
  await vi.waitFor(() => expect(shown()).toBe(5))
}

it.each([
  ['another coupon', chooseBetter, 5],
  ['none', () => coupons.drop(), undefined],
])('people who choose %s keep to that when an earlier look ends late', async (_, choose, own) => {
  // The late look ends once with an answer and once with a failure; neither may change the coupon
  // or the hint.
  for (const end of [() => answer(picked), () => looks.pop()?.fail({ message: '系统繁忙' })]) {
    const look = coupons.pick()
    expect(coupons.isPicking.value).toBe(true)
    await choose()
    expect(coupons.isPicking.value).toBe(false)
    end()
    await look
    // A timer runs after the promise callbacks already queued, so a late change would show by now.
    await new Promise((done) => setTimeout(done))
    expect([shown(), coupons.hint.value]).toEqual([own, '选择优惠券'])
  }
  expect(tellFailure).not.toHaveBeenCalled()

  // Another sum, or a refusal, asks for a new look.
  const look = coupons.pick()
  // Nothing was chosen since this look began, so its answer counts: the coupon is 3 again, after 5
  // or none.
  answer(picked)
  await look
  expect(shown()).toBe(3)
})
