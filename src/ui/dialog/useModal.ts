import type { PopupInstance } from 'vant'
import { computed, onMounted, type Ref, toValue, watch } from 'vue'
import { closeOnBack, useJustOpened } from '@/core/pages'
import { isZoomed } from '@/platform/zoom'

interface Manner {
  /** Only its own buttons close it. */
  isLocked?: () => boolean
  /** At a tap outside it. */
  closesBeside?: () => boolean
}

/** What the kit's popups are to be told, so that taps, the back key and screen readers find in them what they are. */
export function useModal(
  shown: Ref<boolean>,
  { isLocked = () => false, closesBeside = () => true }: Manner = {},
) {
  closeOnBack(shown, () => {
    if (!isLocked()) shown.value = false
  })
  returnFocus(shown)

  let popup: Partial<PopupInstance> | null
  // The kit focuses only what opens later.
  onMounted(() => shown.value && toValue(popup?.popupRef)?.focus())

  /** It takes no taps as it comes, and none as it fades. */
  const isMoving = useJustOpened(shown)

  return computed(() => {
    // The kit would stop the finger that moves an enlarged page.
    const lockScroll = !isZoomed.value
    // A screen reader goes straight to the popup, which has buttons of its own to leave by.
    const overlayProps: object = { role: 'presentation', tabindex: -1, lockScroll }
    return {
      ref: (instance: unknown) => {
        popup = instance as typeof popup
      },
      style: { pointerEvents: isMoving.value ? ('none' as const) : undefined },
      lockScroll,
      closeOnClickOverlay: closesBeside() && !isLocked() && !isMoving.value,
      tabindex: 0,
      'aria-modal': true,
      overlayProps,
    }
  })
}

const isField = (element: Element | null) => Boolean(element?.matches('input, textarea'))

/**
 * Whoever listens to a screen reader goes on where they were. A field would open the keyboard, and after one the browser
 * draws a ring around whatever is focused next.
 */
function returnFocus(shown: Ref<boolean>) {
  let opener: Element | null = null
  watch(
    shown,
    (isShown) => {
      if (isShown) opener = document.activeElement
      else if (opener instanceof HTMLElement && !isField(opener) && !isField(document.activeElement)) {
        opener.focus({ preventScroll: true })
      }
    },
    { immediate: true },
  )
}
