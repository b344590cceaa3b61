import { forFamilies } from '@/core/pages'

export default forFamilies({
  'pages/first_used/new_about_family': () => import('./RelationProofPage.vue'),
  'pages/addFamilies/addBaseInfo': () => import('./RegistrationFormPage.vue'),
})
