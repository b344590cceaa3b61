import { showToast } from '@/core/notices'
import { openPage, type Query, type Route } from '@/core/pages'
import { store } from '@/core/store'

/** For pages that know whose they are: whoever is not signed in is told so, and stays. */
export const openSignedIn = (route: Route, query?: Query) =>
  store.familyinfo.id ? openPage(route, query) : showToast('此功能需要进行登录')
