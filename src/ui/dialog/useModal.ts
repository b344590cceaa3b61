import { computed, nextTick, type Ref, useId, watch } from 'vue'
import { closeOnBack, topRoute, useJustOpened } from '@/core/pages'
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
  const id = useId()
  takeFocus(shown, id)
  returnFocus(shown)

  /** It takes no taps as it comes, and none as it fades. */
  const isMoving = useJustOpened(shown)

  return computed(() => {
    // The kit would stop the finger that moves an enlarged page.
    const lockScroll = !isZoomed.value
    // A screen reader goes straight to the popup, which has buttons of its own to leave by.
    const overlayProps: object = { role: 'presentation', tabindex: -1, lockScroll }
    return {
      id,
      style: { pointerEvents: isMoving.value ? ('none' as const) : undefined },
      lockScroll,
      closeOnClickOverlay: closesBeside() && !isLocked() && !isMoving.value,
      'aria-modal': true,
      overlayProps,
    }
  })
}

/**
 * As it opens, and again after a call that came in between. It begins beneath the screen, and the whole app would jump
 * up to it: only who sees an enlarged part is taken there.
 */
function takeFocus(shown: Ref<boolean>, id: string) {
  const focus = () => shown.value && document.getElementById(id)?.focus({ preventScroll: !isZoomed.value })
  watch([shown, topRoute], () => nextTick(focus), { immediate: true })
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
