import { defineAsyncComponent, type FunctionalComponent, h } from 'vue'
import { type Screen, useIsVouched } from '@/core/pages'

const NothingToShow = defineAsyncComponent(() => import('./NothingToShow.vue'))

/**
 * For a feature's `pages.ts`: a page that tells what its opener has proved, a payment for example. It only speaks when
 * it was opened with `vouched(…)`; links and pushes find nothing there, and none of its code runs.
 */
export const vouchedPage =
  (load: Screen): Screen =>
  async () => {
    const { default: screen } = await load()
    const Page: FunctionalComponent = (_, { attrs }) => h(useIsVouched() ? screen : NothingToShow, attrs)
    return { default: Page }
  }
