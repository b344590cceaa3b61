import { showToast } from '@/core/notices'
import { openPage, type Query, type Route } from '@/core/pages'
import { store } from '@/core/store'

/** Whoever is not signed in is told so, and stays. */
export const whenSignedIn = (go: () => unknown) =>
  store.familyinfo.id ? go() : showToast('此功能需要进行登录')

/** For pages that know whose they are. */
export const openSignedIn = (route: Route, query?: Query) => whenSignedIn(() => openPage(route, query))
