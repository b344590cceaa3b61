import { definePages } from '@/core/pages'

export default definePages({
  'pages/record/record': () => import('./money/MoneyRecordsPage.vue'),
  'pages/record/detail': () => import('./unitBooking/UnitBookingPage.vue'),
})
