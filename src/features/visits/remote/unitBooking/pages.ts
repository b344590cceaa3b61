import { forFamilies } from '@/core/pages'

export default forFamilies({
  'pages/record/detail': () => import('./UnitBookingPage.vue'),
})
