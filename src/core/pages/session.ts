import { watch } from 'vue'
import { firstDrawing } from '@/platform/firstDrawing'
import { sealed } from '../store'
import { isCallScreen } from './callScreens'
import { readPath } from './query'
import { change, isTab, newPage, type Page, relaunch, trail } from './stack'
import type { Query, Route } from './types'

const session = sealed(sessionStorage)
const key = 'pages'

/** A reload brings back all pages but a call's; otherwise the app starts at its address, with home beneath, or at home. */
export async function startPages() {
  const kept = history.state?.position === undefined ? [] : restored()
  const opened = readPath(location.hash.slice(1))
  if (kept.length) await change('tab', kept)
  else if (!opened) await relaunch('pages/index/home')
  else if (isTab(opened.route)) await relaunch(opened.route, opened.query)
  else await change('tab', [homeBeneath(), newPage(opened.route, opened.query)])
  void firstDrawing().then(() => watch(trail, keep, { immediate: true }))
}

/** People have come for another page, and find home without the pictures of a start. */
const homeBeneath = () => newPage('pages/index/home', { noloadExecution: 'yes' })

function restored(): Page[] {
  const pages = session.get<{ route: Route; query: Query }[]>(key) ?? []
  return pages.filter(({ route }) => !isCallScreen(route)).map(({ route, query }) => newPage(route, query))
}

const keep = (pages: readonly Page[]) =>
  session.set(
    key,
    pages.map(({ route, query }) => ({ route, query })),
  )
