/*
 * Keeps which tab is open and what the tab bar offers. `choose` either records a tab or just opens
 * the menu over it; what is shown follows from that choice, the signed-in family and the shop
 * flag. Showing the page resets the badge and asks about the shop, while pulling down counts the
 * unpaid orders.
 */
import { computed, ref } from 'vue'
import { onPullDownRefresh, onShow } from '@/core/pages'
import { store } from '@/core/store'
import { findOrders, useOrderList } from '@/features/post/letterOrders'
import { askForShop } from '@/features/post/letters'
import IconMore from '~icons/ph/dots-three-circle'
import IconMoreOn from '~icons/ph/dots-three-circle-fill'
import IconWrite from '~icons/ph/envelope-simple'
import IconWriteOn from '~icons/ph/envelope-simple-fill'
import IconOrders from '~icons/ph/receipt'
import IconOrdersOn from '~icons/ph/receipt-fill'
import IconShop from '~icons/ph/storefront'
import IconShopOn from '~icons/ph/storefront-fill'

type TabName = 'write' | 'shop' | 'orders' | 'more'

/** The letter service's own tabs. "更多" opens a menu over the tab that was there before. */
export function useTabs() {
  const chosen = ref<Exclude<TabName, 'more'>>('write')
  const isMenuOpen = ref(false)
  /** Orders that wait for payment, counted when people pull the page down. */
  const unpaid = ref(0)
  const orders = useOrderList()

  const hasShop = computed(() => Boolean(store.familyinfo.id) && store.hasShop)
  // The choice itself stays 'shop' while there is no shop: 'write' is shown instead, and the shop
  // comes back as soon as `hasShop` turns true.
  const shown = computed(() => (chosen.value === 'shop' && !hasShop.value ? 'write' : chosen.value))
  const current = computed<TabName>(() => (isMenuOpen.value ? 'more' : shown.value))

  const tabs = computed(() => {
    if (!store.familyinfo.id) return []
    const shop = { name: 'shop', text: '商城', icon: IconShop, iconOn: IconShopOn } as const
    return [
      { name: 'write', text: '写信', icon: IconWrite, iconOn: IconWriteOn } as const,
      ...(hasShop.value ? [shop] : []),
      { name: 'orders', text: '订单', icon: IconOrders, iconOn: IconOrdersOn, badge: unpaid.value } as const,
      { name: 'more', text: '更多', icon: IconMore, iconOn: IconMoreOn } as const,
    ]
  })

  function choose(name: TabName) {
    // With a number on the badge, the tab opens on the orders it counted; at 0 the list's filter
    // is left alone.
    if (name === 'orders' && unpaid.value) void orders.choose('waitpay')
    isMenuOpen.value = name === 'more'
    if (name !== 'more') chosen.value = name
  }

  async function countUnpaid() {
    if (!store.familyinfo.id) return
    // A failure becomes null, so the badge keeps its number instead of falling to 0.
    const found = await findOrders({ orderStatus: '1' }, { pageSize: 10 }).catch(() => null)
    if (found) unpaid.value = found.count
  }

  onShow(() => {
    store.shopType = 'home'
    unpaid.value = 0
    void askForShop()
  })
  onPullDownRefresh(() => void countUnpaid())

  return { tabs, current, shown, isMenuOpen, orders, choose }
}
