import type { Server as HttpServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { preview } from 'vite'
import type { Weather } from '../../sandbox/server/weather'
import { callsUnanswered } from './traffic'

/** The built app with a stand-in server of its own. */
export async function startServer() {
  const build = { outDir: process.env.BUILT_APP }
  const server = await preview({ logLevel: 'error', build, preview: { host: 'localhost', port: 0 } })
  const { port } = server.httpServer.address() as AddressInfo
  const unanswered = callsUnanswered(server.httpServer as HttpServer)
  const own = controls(`http://localhost:${port}/`)
  return {
    ...own,
    /** How many calls the weather holds up: those that a later question has overtaken. */
    async heldUp() {
      const earlier = [...unanswered].filter(({ req }) => req.complete)
      await own.look('weather')
      return earlier.filter((call) => unanswered.has(call) && !call.headersSent).length
    },
    stop: () => server.close(),
  }
}

export type Server = Awaited<ReturnType<typeof startServer>>

function controls(address: string) {
  const ask = async (path: string, init?: RequestInit) => {
    const reply = await fetch(`${address}server/panel/${path}`, init)
    if (!reply.ok) throw new Error(`The stand-in server refused ${path}: ${await reply.text()}`)
    return reply.json()
  }
  const control = (name: string, query: Record<string, string> = {}) =>
    ask(`${name}?${new URLSearchParams(query)}`, { method: 'POST' })
  return {
    address,
    /** The world as on its first day. Its clock stands, so that nothing becomes due only because a machine is slow. */
    reset: () => control('reset').then(() => control('clock/stop')),
    /** Moves the server's clock alone, which leaves the phone's behind; `app.pass` moves both. */
    advance: (seconds: number) => control('clock', { minutes: String(seconds / 60) }),
    /** The network from now on. */
    weather: (now: Weather) => control('weather', { now }),
    /** The network for one request alone: the next for the operation `only`, as `sandbox/` names it. */
    weatherOnce: (next: Weather, only: string) => control('weather', { next, only }),
    /** Presses a button that a feature has added to the panel. */
    act: (label: string) => control('act', { label }),
    /** A call for whoever asked last, as the phone is to hear of it. */
    ring: async (type: string) => (await control('call/ring', { type })).call,
    /** Decides by hand what waits next, or next among what the panel calls so: "通过" or "拒绝". */
    async decide(choice: string, about = '') {
      const { waiting }: { waiting: { id: string; title: string }[] } = await ask('state')
      return control('decide', { id: waiting.find(({ title }) => title.includes(about))!.id, choice })
    },
    /** A request from another phone of the family; the path begins with its service. */
    async askElsewhere(family: string, path: string, data: object) {
      const headers = { authorization: family, 'Content-Type': 'application/json' }
      const body = JSON.stringify(data)
      const reply = await fetch(`${address}server/9053/${path}`, { method: 'POST', headers, body })
      const { code, status = code === 200, result } = await reply.json()
      if (!status) throw new Error(`The stand-in server refused ${path}`)
      return result
    },
    /** A part of the server's world as it stands now. */
    look: (part: string) => ask(`world/${part}`),
  }
}
