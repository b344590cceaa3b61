import type { BookingNotice } from './BookingNoticePage.vue'

/** For a feature's `pages.ts`: what families read before they book. */
export const bookingNotice = (props: BookingNotice) => ({
  screen: () => import('./BookingNoticePage.vue'),
  props: { ...props },
})
