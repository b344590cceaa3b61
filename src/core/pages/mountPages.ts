import { createApp, defineComponent, h } from 'vue'
import PageStack from './PageStack.vue'
import { attachPages, forEverybody } from './screens'
import type { Route } from './types'

/** For unit tests: a stack as the app has it, with pages that show nothing. Each may set something up. */
export function mountPages(pages: { [route in Route]?: () => unknown }) {
  const screenOf = (setUp: () => unknown) => async () => ({
    default: defineComponent(() => {
      setUp()
      return () => h('p')
    }),
  })
  attachPages(
    forEverybody(Object.fromEntries(Object.entries(pages).map(([route, setUp]) => [route, screenOf(setUp)]))),
  )
  createApp(PageStack).mount(document.body.appendChild(document.createElement('div')))
}
