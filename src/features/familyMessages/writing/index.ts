export { default as ComposerScreen } from './ComposerScreen.vue'
export { replaceVideo } from './change'
export { type Composer, useComposer } from './useComposer'
