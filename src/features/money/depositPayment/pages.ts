/*
 * Builds four payment routes from two screens. The `kind` prop picks the entry of `depositPages`
 * that `usePayIn` reads, and the paths here have to match the `pay` and `status` routes written
 * there.
 */
import { forFamilies } from '@/core/pages'
import { vouchedPage } from '@/ui/screens/vouchedPage'
import type { DepositPagesName } from './depositPages'

const pay = (kind: DepositPagesName) => ({
  screen: vouchedPage(() => import('./DepositPayPage.vue')),
  props: { kind },
})
const status = (kind: DepositPagesName) => ({
  screen: vouchedPage(() => import('./DepositStatusPage.vue')),
  props: { kind },
})

export default forFamilies({
  'pages/aiphone/deposit/pay': pay('booking'),
  'pages/aiphone/deposit/pay_detail': status('booking'),
  'pages/aiphone/deposit/paytotal': pay('shortfall'),
  'pages/aiphone/deposit/paytotal_detail': status('shortfall'),
})
