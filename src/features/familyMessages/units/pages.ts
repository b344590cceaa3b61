/*
 * Maps the routes for managing, adding, selecting and opening units to pages imported on demand,
 * all of them through `forFamilies`, none for everybody.
 */
import { forFamilies } from '@/core/pages'

export default forFamilies({
  'pages/familyMessage/remarks/components/unit-master/unit-master': () => import('./UnitMasterPage.vue'),
  'pages/familyMessage/remarks/components/unit-master/unit-add': () => import('./UnitAddPage.vue'),
  'pages/familyMessage/select_syou': () => import('./SelectUnitPage.vue'),
  'pages/familyMessage/remarks/open-unit': () => import('./OpenUnitsPage.vue'),
  'pages/familyMessage/remarks/aiphone/aiphone': () => import('./OpenMessagesPage.vue'),
})
