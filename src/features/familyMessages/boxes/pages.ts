/*
 * Three detail routes share one screen and differ only in bar title and unit label; the fourth
 * shows the photo boxes without a tab around them.
 */
import { forFamilies } from '@/core/pages'

const detail = (bar: string, unitLabel = '发送单位') => ({
  screen: () => import('./detail/MessagePage.vue'),
  props: { bar, unitLabel },
})

export default forFamilies({
  'pages/familyMessage/familyemail_detail': detail('家书详情', '单位'),
  'pages/familyMessage/remarks/video-detail': detail('视频详情'),
  'pages/familyMessage/remarks/image-detail': detail('信件详情'),
  'pages/familyMessage/remarks/remarks/components/remarks-image': {
    screen: () => import('./list/MessageBoxes.vue'),
    props: { of: 'image' },
  },
})
