import { forFamilies } from '@/core/pages'

export default forFamilies({
  'pages/familyMessage/remarks/components/unit-master/order-detail': () =>
    import('./detail/OrderDetailPage.vue'),
})
