import { definePages } from '@/core/pages'

export default definePages({ 'pages/my/my': () => import('./MyPage.vue') })
