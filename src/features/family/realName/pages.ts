import { forFamilies } from '@/core/pages'
import { vouchedPage } from '@/ui/screens/vouchedPage'

export default forFamilies({
  'pages/first_used/new_real_name': () => import('./firstUse/FirstUsePage.vue'),
  'pages/user/identification/realname_face': () => import('./accountArea/FacePage.vue'),
  'pages/user/identification/realname_news': () => import('./accountArea/DocumentFormPage.vue'),
  'pages/user/identification/realname_suc': () => import('./accountArea/VerifiedPage.vue'),
  'pages/user/identification/realname_err': vouchedPage(() => import('./accountArea/RefusedPage.vue')),
  'pages/myPackage/modify-info/mod-face': () => import('./accountArea/FaceChangePage.vue'),
})
