import { definePages } from '@/core/pages'

export default definePages({ 'pages/index/home': () => import('./HomePage.vue') })
