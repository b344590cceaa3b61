import type { IncomingMessage, ServerResponse } from 'node:http'
import { getRequestListener } from '@hono/node-server'
import { createServer, loadEnv, type Plugin, type ViteDevServer } from 'vite'

type Main = typeof import('./main')

/** The panel is only fetched where a window has room for it. */
const besideThePhone = `
const wide = matchMedia('(min-width: 900px)')
const open = () => wide.matches && import('/sandbox/panel/main.ts')
open()
wide.onchange = open
`

/**
 * Serves the stand-in server below "/server/", beside the app in development and behind the built app, unless the
 * settings name a real server.
 */
export function sandbox(): Plugin {
  let inUse = false
  return {
    name: 'sandbox',
    configResolved({ mode, envDir, root }) {
      inUse = !/^https?:/.test(loadEnv(mode, envDir || root, 'VITE_').VITE_SERVER ?? '')
    },
    transformIndexHtml: {
      order: 'pre',
      handler: () =>
        inUse
          ? [{ tag: 'script', attrs: { type: 'module' }, children: besideThePhone, injectTo: 'body' }]
          : [],
    },
    configureServer(server) {
      if (inUse) server.middlewares.use(serve(async () => server))
    },
    /** After an edit all files run anew, so that each registers its things once, and nothing stays that was taken out. */
    hotUpdate: {
      order: 'post',
      handler({ modules }) {
        if (this.environment.name === 'ssr' && modules.length) this.environment.moduleGraph.invalidateAll()
      },
    },
    configurePreviewServer({ config, middlewares }) {
      if (!inUse) return
      const { root, mode } = config
      const loader = createServer({
        root,
        mode,
        configFile: false,
        appType: 'custom',
        server: { middlewareMode: true, ws: false, watch: null },
        optimizeDeps: { noDiscovery: true },
      })
      middlewares.use(serve(() => loader))
    },
  }
}

/** The server's modules are asked for at each request, so that an edited operation answers at once. */
function serve(loader: () => Promise<ViteDevServer>) {
  let told: string[] | undefined
  return async (request: IncomingMessage, response: ServerResponse, next: (failure?: unknown) => void) => {
    if (!request.url?.startsWith('/server/')) return next()
    try {
      const { app, faults } = (await (await loader()).ssrLoadModule('/sandbox/server/main.ts')) as Main
      if (faults !== told) for (const fault of faults) console.error(`[sandbox] ${fault}`)
      told = faults
      await getRequestListener(app.fetch)(request, response)
    } catch (failure) {
      next(failure)
    }
  }
}
