export { default as ComposerScreen } from './ComposerScreen.vue'
export { type Composer, useComposer } from './useComposer'
