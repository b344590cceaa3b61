/*
 * Maps two routes to screens imported on demand, one of them a bar with fixed props.
 */
import { forEverybody } from '@/core/pages'

export default forEverybody({
  'pages/my/my': () => import('./MyPage.vue'),

  // By address only.
  'components/navigation-bar/personal_bar/personal_bar': {
    screen: () => import('@/ui/bars/NavigationBar.vue'),
    props: { look: 'personal', isBack: true },
  },
})
