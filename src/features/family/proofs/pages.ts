import { forFamilies } from '@/core/pages'
import type { RegistrationKind } from './useRegistrationForm'

const registration = (kind: RegistrationKind) => ({
  screen: () => import('./RegistrationFormPage.vue'),
  props: { kind },
})

export default forFamilies({
  'pages/first_used/new_about_family': () => import('./RelationProofPage.vue'),
  'pages/addFamilies/addBaseInfo': registration('family'),
  'pages/reception/addBaseInfo': registration('reception'),
})
