/*
 * Maps three page addresses to their components, each imported only when its function is called.
 */
import { forEverybody } from '@/core/pages'

export default forEverybody({
  'pages/information/information': () => import('./InformationPage.vue'),
  'pages/information/informationDetail': () => import('./ArticlePage.vue'),
  'pages/educate/educate-detail': () => import('./EducationPage.vue'),
})
