import { Buffer } from 'node:buffer'
import type { HttpBindings } from '@hono/node-server'
import { Hono } from 'hono'
import { draw, files } from '../world/files'
import { byAddress } from './addresses'
import { answer } from './answer'
import { settle } from './clock'
import type { Operations } from './operations'
import { panel } from './panel'

const sources = import.meta.glob<Operations | undefined>(
  ['../**/*.ts', '!../{server,panel}/**', '!../**/*.test.ts'],
  { import: 'default' },
)
const features: Record<string, Operations | undefined> = {}

// A file with a mistake costs its own operations, not the whole server.
for (const [file, load] of Object.entries(sources)) {
  features[file] = await load().catch((failure) => void console.error(`[sandbox] without ${file}:`, failure))
}
const handlers = byAddress(features)

/** Everything below "/server/". */
export const app = new Hono<{ Bindings: HttpBindings }>().basePath('/server')

app.use(async (_, next) => {
  settle()
  await next()
})
app.route('/panel', panel)
app.get('/files/:id', (c) => {
  const file = files[c.req.param('id')]
  return file ? c.body(Buffer.from(file.base64, 'base64'), 200, { 'Content-Type': file.type }) : c.notFound()
})
app.get('/pictures/:size/:words', (c) =>
  c.body(draw(c.req.param('size'), c.req.param('words')), 200, { 'Content-Type': 'image/svg+xml' }),
)
app.all('*', (exchange) => answer(exchange, handlers))
