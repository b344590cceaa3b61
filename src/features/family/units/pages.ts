import { forEverybody, forFamilies } from '@/core/pages'

export default {
  ...forEverybody({
    'pages/addFamilies/syoufkValidation': () => import('./chooser/UnitChooserPage.vue'),
  }),
  ...forFamilies({
    'pages/reception/syoufkValidation': () => import('./chooser/ReceptionUnitPage.vue'),
  }),
}
