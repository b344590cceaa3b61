/*
 * Maps the page paths of letter orders to their screens, each behind a dynamic import that runs
 * when its function is called. Several paths share a screen: letters and postcards have the same
 * checkout and detail pages, and both refund paths differ only in a prop.
 */
import { forFamilies } from '@/core/pages'
import type { RefundWay } from './refund/refunds'

/**
 * `way` has to be a key of `refundWays`, which the type enforces.
 */
const refund = (way: RefundWay) => ({ screen: () => import('./refund/RefundPage.vue'), props: { way } })

export default forFamilies({
  'pages/e_mailbox/topay': () => import('./checkout/CheckoutPage.vue'),
  'pages/postcard/postcard_topay/postcard_topay': {
    // The prop tells the shared checkout that it is for a postcard.
    screen: () => import('./checkout/CheckoutPage.vue'),
    props: { of: 'postcard' },
  },
  'pages/e_mailbox/order_suc': () => import('./result/OrderResultPage.vue'),
  'pages/e_mailbox/mail_order': () => import('./list/OrderListPage.vue'),
  'pages/e_mailbox/mail_detail': () => import('./detail/OrderDetailPage.vue'),
  'pages/postcard/postcard_detail/postcard_detail': () => import('./detail/OrderDetailPage.vue'),
  'pages/e_mailbox/mod_mailbox': () => import('./change/ChangeLetterPage.vue'),
  'pages/e_mailbox/look_detail': () => import('./prints/PrintedLetterPage.vue'),
  'pages/e_mailbox/logistics': () => import('./tracking/TrackingPage.vue'),
  'pages/e_mailbox/orderRefund': refund('balance'),
  'pages/e_mailbox/orderRefund_wx_ali': refund('payApp'),
  'pages/e_mailbox/reply_write': () => import('./replies/ReplyEnvelopesPage.vue'),
})
