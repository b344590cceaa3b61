import { forFamilies } from '@/core/pages'

export default forFamilies({
  'pages/shejiao/related_id': () => import('./OfficeLinkPage.vue'),
  'pages/shejiao/selectValidation': () => import('./OfficeListPage.vue'),
})
