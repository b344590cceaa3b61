import type { HttpBindings } from '@hono/node-server'
import { Hono } from 'hono'
import { draw, files } from '../world/files'
import { scene } from '../world/scenes'
import { answer } from './answer'
import { settle } from './clock'
import { coverOf } from './coverOf'
import { faults, handlers } from './features'
import { panel } from './panel'
import { serveFile } from './serveFile'
import { carry, type Exchange } from './weather'

export { faults }

/** Everything below "/server/". */
export const app = new Hono<{ Bindings: HttpBindings }>().basePath('/server')

// Registered ahead of the routes, so the panel also sees a world that is up to date.
app.use(async (_, next) => {
  settle()
  await next()
})
app.route('/panel', panel)

/** Downloads meet the weather, as the operation "download"; what a picture or a frame only shows does not. */
const asDownload = (c: Exchange, file: () => Response | Promise<Response>) =>
  c.req.header('Sec-Fetch-Dest') === 'empty' ? carry(c, ['download'], file) : file()

app.get('/files/:id', async (c) => {
  const file = files[c.req.param('id')]
  if (!file) return c.notFound()
  // Asks for a still of a film: its embedded cover, or a drawn scene if it has none.
  if (c.req.query('x-oss-process')?.startsWith('video/snapshot')) {
    const cover = await coverOf(file)
    if (cover) return c.body(new Uint8Array(cover.data), 200, { 'Content-Type': cover.mimeType })
    return c.redirect(scene('/server/', 'panel', { lines: [], picture: 'family', look: 'dawn' }))
  }
  return asDownload(c, () => serveFile(c, file))
})
app.get('/pictures/:size/:words', (c) =>
  asDownload(c, () =>
    c.body(draw(c.req.param('size'), c.req.param('words')), 200, { 'Content-Type': 'image/svg+xml' }),
  ),
)
// Must stay last, or it would take the requests meant for the routes above.
app.all('*', (exchange) => answer(exchange, handlers))
