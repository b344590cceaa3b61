import { showToast as openToast, type ToastWrapperInstance } from 'vant/es/toast'
import 'vant/es/toast/style'
import { onScopeDispose, shallowReactive, watch, watchEffect } from 'vue'
import { shownWait } from './waits'

export interface ToastOptions {
  icon?: 'none' | 'success' | 'fail'
  /** Milliseconds. */
  duration?: number
  position?: 'top' | 'center' | 'bottom'
  /** Swallows taps while the toast is shown. */
  mask?: boolean
  /** Left out while another one is being read. */
  givesWay?: boolean
}

let toast: ToastWrapperInstance | undefined
let ending: ReturnType<typeof setTimeout> | undefined
const belowWait = { type: 'text', position: 'bottom' } as const
watch(shownWait, (wait) => wait && toast?.open(belowWait))

const openDialogs = shallowReactive(new Set<symbol>())

/** While a dialog is open, toasts keep above it: they must not cover what people have to read there. */
export function keepToastsOff(isDialogOpen: () => boolean) {
  const dialog = Symbol()
  watchEffect(() => (isDialogOpen() ? openDialogs.add(dialog) : openDialogs.delete(dialog)))
  onScopeDispose(() => openDialogs.delete(dialog))
}

/** One short text at a time; a newer one takes the place of an older one. Taps pass through it. */
export function showToast(text: string, options: ToastOptions = {}) {
  const { icon, duration, position, mask = false, givesWay } = options
  if (givesWay && toast) return
  toast = openToast({
    // Read out at once, where the kit would have a dialog without a name.
    ...{ role: 'alert', tabindex: -1 },
    // Inside the app's column; its mask covers the column and nothing beside it.
    teleport: document.querySelector('#app') ? '#app' : 'body',
    overlay: mask,
    overlayStyle: { background: 'transparent' },
    message: text,
    type: icon && icon !== 'none' ? icon : 'text',
    // The kit would not start its time anew for the same text.
    duration: 0,
    position: position && position !== 'center' ? position : openDialogs.size ? 'top' : 'middle',
    ...(shownWait.value && belowWait),
  })
  clearTimeout(ending)
  ending = setTimeout(() => {
    toast?.close()
    toast = undefined
  }, duration ?? 2000)
}
