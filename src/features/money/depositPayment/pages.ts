import { definePages } from '@/core/pages'
import type { DepositPagesName } from './depositPages'

const pay = (kind: DepositPagesName) => ({ screen: () => import('./DepositPayPage.vue'), props: { kind } })
const status = (kind: DepositPagesName) => ({
  screen: () => import('./DepositStatusPage.vue'),
  props: { kind },
})

export default definePages({
  'pages/aiphone/deposit/pay': pay('booking'),
  'pages/aiphone/deposit/pay_detail': status('booking'),
  'pages/aiphone/deposit/paytotal': pay('shortfall'),
  'pages/aiphone/deposit/paytotal_detail': status('shortfall'),
})
