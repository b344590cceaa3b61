import { readFileSync } from 'node:fs'
import { createServer, loadConfigFromFile } from 'vite'
import { builtinEnvironments } from 'vitest/runtime'

/** Each attached route with its file, and whether it needs an account. The lists are run, not read: one may compute its routes, or link to others'. */
export async function attachedRoutes() {
  const { config } = await loadConfigFromFile({ command: 'serve', mode: 'development' })
  const sources = await createServer({
    ...config,
    configFile: false,
    logLevel: 'silent',
    server: { middlewareMode: true, ws: false, watch: null },
    // The prepared packages belong to `npm start`, which may be running.
    optimizeDeps: { noDiscovery: true },
    // The widget kit brings styles, which only Vite can load.
    ssr: { noExternal: ['vant'] },
  })
  const browser = await builtinEnvironments['happy-dom'].setup(globalThis, {})
  try {
    const { pageLists } = await sources.ssrLoadModule('/src/app/pageLists.ts')
    return Object.entries(pageLists).flatMap(([file, pages]) =>
      Object.entries(pages).map(([route, { needsAccount }]) => ({
        route,
        needsAccount,
        file: file.replace('..', 'src'),
      })),
    )
  } finally {
    await browser.teardown(globalThis)
    await sources.close()
  }
}

/** In the app the later list would win without a word. */
export function attachedTwice(attached) {
  return attached.flatMap(({ route, file }) => {
    const first = attached.find((other) => other.route === route)
    return first.file === file ? [] : [`${route} is attached by both ${first.file} and ${file}`]
  })
}

export const forNobody = (attached) =>
  attached
    .filter(({ needsAccount }) => needsAccount === undefined)
    .map(({ route, file }) => `${route} in ${file} is neither forFamilies({ … }) nor forEverybody({ … })`)

/** How much of the route table can be opened. */
export function countPages(attached) {
  const routes = readFileSync('src/core/pages/routes.ts', 'utf8').match(/\| '/g)
  return `${new Set(attached.map(({ route }) => route)).size} of ${routes.length} routes have pages`
}
