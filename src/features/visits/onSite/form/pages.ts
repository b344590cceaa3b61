/*
 * Maps both booking-form routes to one page, loaded on demand, whose name prop says which form to
 * show.
 */
import { forFamilies } from '@/core/pages'
import type { FormName } from './onSiteForms'

const form = (name: FormName) => ({ screen: () => import('./OnSiteFormPage.vue'), props: { name } })

export default forFamilies({
  'pages/meetingPackage/location_meeting/location_pernows': form('relatives'),
  'pages/meetingPackage/official_duties/reservation': form('official'),
})
