import { allowMultipleToast, showToast as openToast, type ToastWrapperInstance } from 'vant/es/toast'
import 'vant/es/toast/style'
import { watch } from 'vue'
import { shownWait } from './waits'

export interface ToastOptions {
  icon?: 'none' | 'success' | 'fail'
  /** Milliseconds. */
  duration?: number
  position?: 'top' | 'center' | 'bottom'
  /** Swallows taps while the toast is shown. */
  mask?: boolean
}

// Each is a toast of its own, so that none inherits the options of the one before.
allowMultipleToast()

let toast: ToastWrapperInstance | undefined
const belowWait = { type: 'text', position: 'bottom' } as const
watch(shownWait, (wait) => wait && toast?.open(belowWait))

/** One short text at a time; a newer one takes the place of an older one. Taps pass through it. */
export function showToast(text: string, { icon, duration, position, mask = false }: ToastOptions = {}) {
  toast?.close()
  const own = openToast({
    // Inside the app's column; its mask covers the column and nothing beside it.
    teleport: document.querySelector('#app') ? '#app' : 'body',
    overlay: mask,
    overlayStyle: { background: 'transparent' },
    message: text,
    type: icon && icon !== 'none' ? icon : 'text',
    duration: duration ?? 2000,
    position: position && position !== 'center' ? position : 'middle',
    ...(shownWait.value && belowWait),
    onClose: () => {
      if (toast === own) toast = undefined
    },
  })
  toast = own
}
