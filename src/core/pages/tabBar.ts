import { reactive } from 'vue'
import type { TabTap } from '../events'

export const tabBar = reactive({
  /** As the server calls it. */
  shopName: '图书顾送',
  /** By the tab's position. */
  badges: {} as Record<number, string | undefined>,
  /** The last tap, while the page that answers it is still on its way. */
  earlyTap: undefined as TabTap | undefined,
})

/** A number or a text on a tab's badge, the my tab's unless another is named; without one the badge goes. */
export function setTabBarCount({ index = 2, text }: { index?: number; text?: number | string } = {}) {
  const shown = typeof text === 'number' && text >= 100 ? '99+' : text
  tabBar.badges[index] = shown ? String(shown) : undefined
}
