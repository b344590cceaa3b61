/*
 * Maps page paths to the screens for law tips, articles, daily sentences and horoscopes. Each is
 * wrapped in a function, so reading this map imports none of them.
 */
import { forFamilies } from '@/core/pages'

export default forFamilies({
  'pages/assistant/law/law': () => import('./law/LawTipsPage.vue'),
  'pages/assistant/law/lawDetail': () => import('./law/LawTipPage.vue'),
  'pages/assistant/richText/article': () => import('./DayArticlePage.vue'),
  'pages/addAnyDays/aWordAday': () => import('./sentences/SentencesPage.vue'),
  'pages/addAnyDays/dayDetail/aDayDetai': () => import('./sentences/SentencePage.vue'),
  'pages/addAnyDays/xingzuo': () => import('./horoscope/HoroscopePage.vue'),
})
