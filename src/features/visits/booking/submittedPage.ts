import { vouchedPage } from '@/ui/screens/vouchedPage'
import type { Submitted } from './SubmittedScreen.vue'

/** For a feature's `pages.ts`: what people see once a booking is made. */
export const submittedPage = (props: Submitted) => ({
  screen: vouchedPage(() => import('./SubmittedScreen.vue')),
  props: { ...props },
})
