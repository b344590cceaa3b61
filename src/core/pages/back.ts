import { hasInjectionContext, inject, onScopeDispose, type Ref, shallowReactive, watch } from 'vue'
import { createSignal } from '@/platform/signal'
import { isCallScreen } from './callScreens'
import { pageKey } from './hooks'
import { callHooks, goBack, isTab, type Page, topPage } from './stack'

/** Raised when back is pressed on a tab page, where there is nothing to go back to. */
export const backAtTab = createSignal<void>()

const openSheets = shallowReactive<{ page: Page | undefined; close: () => void }[]>([])

/** Whether a sheet, dialog or preview lies over it. */
export const isCovered = (page: Page) => openSheets.some((sheet) => sheet.page === page)

/** While it is shown, a sheet, dialog or preview is the first thing that the back key closes on its page. */
export function closeOnBack(shown: Ref<boolean>, close = () => hide(shown)) {
  // A page may open one while another page lies over it.
  const own = hasInjectionContext() ? inject(pageKey, undefined) : undefined
  const forget = () => {
    const at = openSheets.findIndex((sheet) => sheet.close === close)
    if (at >= 0) openSheets.splice(at, 1)
  }
  watch(
    shown,
    (isShown) => {
      forget()
      if (isShown) openSheets.push({ page: own ?? topPage(), close })
    },
    { immediate: true, flush: 'sync' },
  )
  onScopeDispose(forget)
}

const hide = (shown: Ref<boolean>) => {
  shown.value = false
}

/** The phone's back key, the browser's back button and the swipe from the edge. */
export function pressBack() {
  const page = topPage()
  const sheet = openSheets.filter((open) => open.page === page).pop()
  if (sheet) return sheet.close()
  // Also before its screen has arrived: a call is answered or refused.
  if (!page || isCallScreen(page.route)) return
  if (isTab(page.route)) backAtTab.raise()
  const refused = callHooks(page.onBackPress).includes(true)
  if (!refused && !isTab(page.route)) void goBack()
}
