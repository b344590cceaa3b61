import { definePages } from '@/core/pages'

export default definePages({
  'pages/home/home': () => import('./LetterHomePage.vue'),
  'pages/home/agency': () => import('./CollectedLettersPage.vue'),
  'pages/robot/robotserverLetter': () => import('./LetterChatPage.vue'),
})
