export { default as ComposerScreen } from './ComposerScreen.vue'
export { replaceVideo } from './change'
export { useComposer } from './useComposer'
