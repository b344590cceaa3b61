import { reactive } from 'vue'
import type { Row } from './records'

/** Values of the whole app that end with this run. */
export const globalData = reactive({
  /** Region code and name of the city that the user is in. */
  city: '8440100',
  cityName: '广州市',
  /** The app version of the run before this one. */
  versionName: '',
  screenWidth: 0,
  screenHeight: 0,
  /** Height of a top bar that a page draws itself, status bar included. */
  navHeight: 0,
  platform: '' as '' | 'android' | 'ios',
  /** Each of home's pop-ups is fetched once a run. */
  appGetPopBannerInfo: false,
  appGetPopBookInfo: false,
  appGetSorvPopInfo: false,
  communityTabList: [] as Row[],
})
