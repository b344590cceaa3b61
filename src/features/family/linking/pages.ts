/*
 * Maps the routes for linking and its results to screens that are imported on demand. The remark
 * routes share one screen and differ in their props alone; it and the result screen go through
 * `vouchedPage`, as their openers pass `vouched` queries.
 */
import { forEverybody, forFamilies } from '@/core/pages'
import { vouchedPage } from '@/ui/screens/vouchedPage'

const remarkPage = (props: { unitType: string } | { addFamily: true }) => ({
  screen: vouchedPage(() => import('./result/RemarkPage.vue')),
  props,
})

export default {
  ...forFamilies({
    'pages/first_used/new_about_relation': () => import('./bind/RelationPage.vue'),
  }),
  ...forEverybody({
    'pages/first_used/new_select_syou': () => import('./bind/UnitToLinkPage.vue'),
    'pages/first_used/new_about_result': vouchedPage(() => import('./result/LinkResultPage.vue')),
    'pages/aiphone/relevance': remarkPage({ unitType: 'JIANYU' }),
    'pages/drugPackage/drug_aiphone/relevance': remarkPage({ unitType: 'JIEDUSUO' }),
    'pages/addFamilies/successfully': remarkPage({ addFamily: true }),
  }),
}
