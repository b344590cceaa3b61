import { definePages } from '@/core/pages'

export default definePages({
  'pages/addFamilies/syoufkValidation': () => import('./chooser/UnitChooserPage.vue'),
})
