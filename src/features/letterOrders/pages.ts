import { definePages } from '@/core/pages'

export default definePages({
  'pages/e_mailbox/topay': () => import('./checkout/CheckoutPage.vue'),
  'pages/e_mailbox/order_suc': () => import('./result/OrderResultPage.vue'),
  'pages/e_mailbox/mail_order': () => import('./list/OrderListPage.vue'),
})
