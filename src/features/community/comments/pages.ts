/*
 * Maps the address of the reply page to its lazily imported component.
 */
import { forEverybody } from '@/core/pages'

export default forEverybody({
  'pages/information/informationReply': () => import('./ThreadPage.vue'),
})
