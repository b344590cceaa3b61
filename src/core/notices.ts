import {
  allowMultipleToast,
  showToast as openToast,
  showLoadingToast,
  type ToastWrapperInstance,
} from 'vant/es/toast'
import 'vant/es/toast/style'
import { events } from './events'

export interface ToastOptions {
  icon?: 'none' | 'success' | 'fail'
  /** Milliseconds. */
  duration?: number
  position?: 'top' | 'center' | 'bottom'
  /** Swallows taps while the toast is shown. */
  mask?: boolean
}

export interface LoadingOptions {
  title?: string
  mask?: boolean
}

// A toast and a loading indicator are shown and end independently of each other.
allowMultipleToast()

// Whoever has left a page that still waits for its answer can go on elsewhere.
events.on('routerPathFrom', () => loading?.open({ overlay: false }))

let toast: ToastWrapperInstance | undefined
let loading: ToastWrapperInstance | undefined
let loadings = 0
const belowLoading = { type: 'text', position: 'bottom' } as const

/** One short text at a time; a newer one takes the place of an older one. */
export function showToast(text: string, { icon, duration, position, mask }: ToastOptions = {}) {
  toast?.close()
  const own = openToast({
    ...place(mask),
    message: text,
    type: icon && icon !== 'none' ? icon : 'text',
    duration: duration ?? 2000,
    position: position && position !== 'center' ? position : 'middle',
    ...(loading && belowLoading),
    onClose: () => {
      if (toast === own) toast = undefined
    },
  })
  toast = own
}

/** Stays until `hideLoading` was called as often as this. */
export function showLoading({ title = '加载中', mask = true }: LoadingOptions = {}) {
  loadings++
  toast?.open(belowLoading)
  const options = { ...place(mask), message: title, duration: 0 }
  if (loading) loading.open(options)
  else loading = showLoadingToast(options)
}

export function hideLoading() {
  if (loadings > 0) loadings--
  if (loadings > 0) return
  loading?.close()
  loading = undefined
}

/** Shows the loading indicator until the job has ended, well or badly. */
export async function whileLoading<Result>(job: () => Promise<Result>, options?: LoadingOptions) {
  showLoading(options)
  try {
    return await job()
  } finally {
    hideLoading()
  }
}

/** Inside the app's column; its mask covers the column and nothing beside it. */
const place = (mask = false) => ({
  teleport: document.querySelector('#app') ? '#app' : 'body',
  overlay: mask,
  overlayStyle: { background: 'transparent' },
})
