import { watch } from 'vue'
import { firstDrawing } from '@/platform/firstDrawing'
import { onBackground } from '@/platform/foreground'
import { sealed } from '../store'
import { isCallScreen } from './callScreens'
import { readPath } from './query'
import { change, isTab, newPage, type Page, relaunch, trail } from './stack'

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
  // What people have typed since: a cheap phone may end the app while its camera is open.
  onBackground(() => keep(trail.value))
}

/** People have come for another page, and find home without the pictures of a start. */
const homeBeneath = () => newPage('pages/index/home', { noloadExecution: 'yes' })

function restored(): Page[] {
  const pages = session.get<Pick<Page, 'route' | 'query' | 'snapshot'>[]>(key) ?? []
  return pages
    .filter(({ route }) => !isCallScreen(route))
    .map(({ route, query, snapshot }) => Object.assign(newPage(route, query), { snapshot }))
}

const keep = (pages: readonly Page[]) =>
  session.set(
    key,
    pages.map(({ route, query, snapshot }) => ({ route, query, snapshot })),
  )
