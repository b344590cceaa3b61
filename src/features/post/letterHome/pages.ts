/*
 * Ties page routes to components that load on demand, and registers them through `forEverybody`.
 */
import { forEverybody } from '@/core/pages'

export default forEverybody({
  'pages/home/home': () => import('./LetterHomePage.vue'),
  'pages/home/agency': () => import('./CollectedLettersPage.vue'),
  'pages/robot/robotserverLetter': () => import('./LetterChatPage.vue'),
})
