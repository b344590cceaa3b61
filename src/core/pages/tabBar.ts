import { reactive } from 'vue'

/** Home hides the bar while its start pictures are shown, and names the book shop when the server has one. */
export const tabBar = reactive({
  isShown: true,
  hasShop: false,
  shopName: '图书顾送',
  /** By the tab's position. */
  badges: {} as Record<number, string | undefined>,
})

/** A number or a text on a tab's badge, the my tab's unless another is named; without one the badge goes. */
export function setTabBarCount({ index = 2, text }: { index?: number; text?: number | string } = {}) {
  const shown = typeof text === 'number' && text >= 100 ? '99+' : text
  tabBar.badges[index] = shown ? String(shown) : undefined
}
