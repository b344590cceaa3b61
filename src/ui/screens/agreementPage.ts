import type { Agreement } from './AgreementScreen.vue'

/** For a feature's `pages.ts`: a route that shows one numbered text of the server. */
export const agreementPage = (props: Agreement) => ({
  screen: () => import('./AgreementScreen.vue'),
  props: { ...props },
})
