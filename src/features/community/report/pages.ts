/*
 * Ties the route of the report form to its dynamically imported component.
 */
import { forEverybody } from '@/core/pages'
import { vouchedPage } from '@/ui/screens/vouchedPage'

export default forEverybody({
  'pages/jubao/jubao': vouchedPage(() => import('./ReportPage.vue')),
})
