export { default as SharePanel } from './SharePanel.vue'
export { default as ShareSheet } from './ShareSheet.vue'
export type { ShareDetail } from './share'
