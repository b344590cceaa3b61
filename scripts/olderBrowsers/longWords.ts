import type { Plugin } from 'postcss'

/** Browsers before 2020, and iPhones before iOS 15.4, break a long word only where the older `word-break` says so. */
export const longWords = (): Plugin => ({
  postcssPlugin: 'long-words',
  OnceExit(root) {
    root.walkDecls('overflow-wrap', (wrap) => {
      if (wrap.value === 'anywhere') wrap.cloneBefore({ prop: 'word-break', value: 'break-word' })
    })
  },
})
