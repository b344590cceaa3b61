export { default as CorrectionBar } from './CorrectionBar.vue'
export type { Capture } from './uploadCapture'
