import { forEverybody } from '@/core/pages'

export default forEverybody({
  'pages/addFamilies/syoufkValidation': () => import('./chooser/UnitChooserPage.vue'),
})
