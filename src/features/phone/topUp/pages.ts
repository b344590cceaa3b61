/*
 * Ties the routes for choosing an amount, ordering it and reading the terms to their screens. The
 * amounts and order pages are for families, the texts for everybody.
 */
import { forEverybody, forFamilies } from '@/core/pages'
import { agreementPage } from '@/ui/screens/agreementPage'
import { vouchedPage } from '@/ui/screens/vouchedPage'
import type { TopUpKindName } from './topUpKinds'

const amounts = (kind: TopUpKindName) => ({
  screen: () => import('./amounts/TopUpPage.vue'),
  props: { kind },
})
/**
 * `useTopUp` sends its query through `vouched`, and these pages are wrapped in `vouchedPage` to
 * match.
 */
const order = (kind: TopUpKindName) => ({
  screen: vouchedPage(() => import('./order/TopUpOrderPage.vue')),
  props: { kind },
})
const notice = agreementPage({ bar: '充值说明', type: 4 })
const agreement = agreementPage({ bar: '充值协议', type: 7 })

/**
 * The order routes must equal the `orderPage` of their kinds in `topUpKinds`. "plainPush" has no
 * order route of its own, because it shares that of "push".
 */
export default {
  ...forFamilies({
    'pages/aiphone/balance': amounts('wallet'),
    'pages/aiphone/gopay': order('wallet'),
    'pages/aiphone/balance_video': amounts('unpaidCall'),
    'pages/aiphone/gopay_video': order('unpaidCall'),
    'pages/aiphone/pushBalance': amounts('plainPush'),
    'pages/aiphone/pushbalancen': amounts('push'),
    'pages/aiphone/goPushPay': order('push'),
  }),
  ...forEverybody({
    'pages/aiphone/account': notice,
    'pages/drugPackage/drug_aiphone/account': notice,
    'pages/detention/aiphone/account': notice,
    'pages/aiphone/agreement': agreement,
    'pages/drugPackage/drug_aiphone/agreement': agreement,
    'pages/detention/aiphone/agreement': agreement,
    'pages/video/help/help': agreementPage({ bar: '帮助中心', type: 4 }),
  }),
}
