export { keepToastsOff, showToast, type ToastOptions } from './toast'
export { default as WaitBox } from './WaitBox.vue'
export {
  givenUp,
  hideLoading,
  type LoadingOptions,
  orElse,
  showLoading,
  whileLoading,
  whileSending,
} from './waits'
