import { forEverybody } from '@/core/pages'

export default forEverybody({ 'pages/my/my': () => import('./MyPage.vue') })
