import { Buffer } from 'node:buffer'
import type { HttpBindings } from '@hono/node-server'
import { Hono } from 'hono'
import { draw, files } from '../world/files'
import { answer } from './answer'
import { settle } from './clock'
import { faults, handlers } from './features'
import { panel } from './panel'

export { faults }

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
