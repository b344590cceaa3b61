import { watch } from 'vue'
import { sealed } from '../store'
import { isRoute, readPath } from './query'
import { screenOf } from './screens'
import { change, newPage, type Page, relaunch, trail } from './stack'
import type { Query } from './types'

const session = sealed(sessionStorage)
const key = 'pages'

/** A reload brings back the whole stack; otherwise the app starts at its address, with home beneath, or at home. */
export async function startPages() {
  const opened = readPath(location.hash.slice(1))
  const kept = history.state?.position === undefined ? [] : restored()
  const home = newPage('pages/index/home')
  if (kept.length) await change('tab', kept)
  else if (opened && opened.route !== home.route && screenOf(opened.route)) {
    await change('tab', [home, newPage(opened.route, opened.query)])
  } else await relaunch(home.route, opened?.query)
  watch(trail, keep, { immediate: true })
}

function restored(): Page[] {
  const pages = session.get<{ route: string; query: Query }[]>(key) ?? []
  return pages.flatMap(({ route, query }) =>
    isRoute(route) && screenOf(route) ? [newPage(route, query)] : [],
  )
}

const keep = (pages: readonly Page[]) =>
  session.set(
    key,
    pages.map(({ route, query }) => ({ route, query })),
  )
