import { definePages } from '@/core/pages'

export default definePages({
  'pages/first_used/new_about_family': () => import('./RelationProofPage.vue'),
  'pages/addFamilies/addBaseInfo': () => import('./RegistrationFormPage.vue'),
})
