import { computed, type Ref, ref, shallowRef, watch } from 'vue'
import { showToast } from '@/core/notices'
import { onChosen, onShow, openPage } from '@/core/pages'
import { endpointTable, tellFailure } from '@/core/server'
import { askPage, latestOnly, useTimer } from '@/core/use'
import { type Coupon, pickedCoupon, whyNotFor } from '@/features/money/coupons'

interface CouponWish<Ordered> {
  sceneClass: number
  /** In fen, before anything comes off. */
  total: Ref<number>
  /** An order that has been made of just this; its coupon has gone into it. */
  ordered: Ref<Ordered | undefined>
}

const none = '无可用优惠券'
const some = '选择优惠券'

/** The coupon for an order, which is picked for people until they choose another one. */
export function useOrderCoupon<Ordered extends { coupon?: Coupon }>({
  sceneClass,
  total,
  ordered,
}: CouponWish<Ordered>) {
  const order = () => ({ sceneClass, total: total.value / 100 })
  const fits = (one?: Coupon) => one && !whyNotFor(order(), one)

  const picked = shallowRef<Coupon>()
  /** With a coupon of their own choice, or without any, it is another order. */
  const isOwnChoice = ref(false)
  const kept = computed(() => (isOwnChoice.value ? undefined : ordered.value))
  /** In place of a coupon. */
  const hint = ref(some)
  const coupon = computed(() => {
    if (kept.value) return kept.value.coupon
    return fits(picked.value) ? picked.value : undefined
  })
  watch(ordered, () => {
    isOwnChoice.value = false
  })
  watch(kept, (is) => {
    if (is) picked.value = undefined
  })

  /** The bill may still get lower; for a while it is worth waiting for that. */
  const isPicking = ref(false)
  const patience = useTimer()

  const findCoupon = latestOnly(
    () => {
      const wish = { status: 'N', pageNo: '1', pageSize: '100', threshold: order().total }
      return askPage<Coupon>(endpointTable.myDiscCard, { couponId: '', ...wish })
    },
    ({ rows }) => {
      picked.value = rows.find(fits)
      hint.value = rows.length ? some : none
      isPicking.value = false
    },
  )

  /** Takes the first coupon of the server's list that fits. */
  async function pick() {
    isOwnChoice.value = false
    if (kept.value || total.value <= 0) return
    isPicking.value = true
    patience.after(4000, () => {
      isPicking.value = false
    })
    await findCoupon().catch((failure) => {
      isPicking.value = false
      hint.value = some
      tellFailure(failure, ' 获取信息失败')
    })
  }

  function choose(one?: Coupon) {
    findCoupon.end()
    isPicking.value = false
    isOwnChoice.value = true
    picked.value = one
    hint.value = some
  }

  onChosen(pickedCoupon, (chosen) => choose(chosen as Coupon))
  const pickFitting = () => fits(picked.value) || pick()
  onShow(pickFitting)
  watch(total, pickFitting)

  const openPicker = () =>
    total.value > 0
      ? openPage('pages/myProperty/coupon', { name: 2, type: 'select', ...order() })
      : showToast('无需使用优惠券')

  return { kept, coupon, hint, isPicking, pick, openPicker, drop: () => choose() }
}
