import { forFamilies, switchToHome } from '@/core/pages'
import { submittedPage } from '@/features/visits/booking'
import { vouchedPage } from '@/ui/screens/vouchedPage'

// A time is chosen for what the form before it has prepared.
export default forFamilies({
  'pages/meetingPackage/location_meeting/loction_selecttime': vouchedPage(
    () => import('./VisitTimePage.vue'),
  ),
  'pages/meetingPackage/official_duties/selecttime': vouchedPage(() => import('./BusinessTimePage.vue')),
  'pages/meetingPackage/handle-success/handle-success-bd': submittedPage({
    bar: '会见预约',
    isBack: true,
    line: '您已经成功提交预约，可到预约记录中查询！',
    goHome: switchToHome,
  }),
})
