/*
 * Maps the page paths after a call to screens that are imported on demand; both fee pages share
 * one screen and differ by `kind`.
 */
import { forFamilies } from '@/core/pages'
import type { PaidCallKind } from './fee/feeTexts'

const fee = (kind: PaidCallKind) => ({ screen: () => import('./fee/CallFeePage.vue'), props: { kind } })

export default forFamilies({
  'pages/video/pay/hangup': fee('videoPhone'),
  'pages/video/pay/hangup_hotline': fee('warden'),
  'pages/video/pay/hangup_shejiao': () => import('./rollCall/RollCallResultPage.vue'),
  'pages/video/pay/pay_detail': () => import('./charge/CallChargePage.vue'),
})
