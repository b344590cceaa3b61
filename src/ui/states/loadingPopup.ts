import { hideLoading, showLoading } from '@/core/notices'

/** Says what is being done while a form is sent, and keeps taps away until `hide`. */
export const loadingPopup = {
  show: (prompt: string) => showLoading({ title: prompt }),
  hide: hideLoading,
}
