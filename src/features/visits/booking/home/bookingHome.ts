import type { BookingHome } from './BookingHomePage.vue'

/** For a feature's `pages.ts`: where people choose between booking and their records. */
export const bookingHome = (props: BookingHome) => ({
  screen: () => import('./BookingHomePage.vue'),
  props: { ...props },
})
