import { definePages } from '@/core/pages'

export default definePages({
  'pages/e_mailbox/mail_order': () => import('./list/OrderListPage.vue'),
})
