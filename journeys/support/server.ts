import type { AddressInfo } from 'node:net'
import { preview } from 'vite'
import type { Weather } from '../../sandbox/server/weather'

/** The built app with a stand-in server of its own. */
export async function startServer() {
  const build = { outDir: process.env.BUILT_APP }
  const server = await preview({ logLevel: 'error', build, preview: { host: 'localhost', port: 0 } })
  const { port } = server.httpServer.address() as AddressInfo
  return { ...controls(`http://localhost:${port}/`), stop: () => server.close() }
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
    /** The world as on its first day. */
    reset: () => control('reset'),
    /** Time passes on the server, and with it reviews, deliveries and all that waits. */
    pass: (minutes: number) => control('clock', { minutes: String(minutes) }),
    /** The network from now on. */
    weather: (now: Weather) => control('weather', { now }),
    /** The network for one request alone: the next, or the next that asks for the operation `only`. */
    weatherOnce: (next: Weather, only = '') => control('weather', { next, only }),
    /** Presses a button that a feature has added to the panel. */
    act: (label: string) => control('act', { label }),
    /** A part of the server's world as it stands now. */
    look: (part: string) => ask(`world/${part}`),
  }
}
