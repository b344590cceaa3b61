import type { Plugin } from 'vite'
import { standInValues } from '../src/settings.ts'

const standInHost = 'http://stand-in/'

/** As browsers read it: in whatever case, with or without the last slash. */
const asRead = (value: string) => (URL.canParse(value) ? new URL(value).href : value)

/** What the ciphers take. With another secret phones would store nothing, and sign people out at each start. */
const shapes: Record<string, { is: string; fits(value: string): boolean } | undefined> = {
  VITE_CIPHER_KEYS: {
    is: 'three of seven characters, with commas between them',
    fits: (keys) => /^[^,]{7}(,[^,]{7}){2}$/.test(keys),
  },
  VITE_STORE_SECRET: { is: '24 ASCII characters', fits: (secret) => Buffer.byteLength(secret) === 24 },
}

/** A copy of `.env.example` sets every value to the stand-in's, which is as good as none. */
export function missingSettings(env: Record<string, string | undefined>) {
  if (new URL(env.VITE_SERVER ?? '', standInHost).href.startsWith(standInHost)) return []
  return [...standInValues]
    .filter(([name, standIn]) => {
      const value = env[name] || standIn
      return asRead(value) === asRead(standIn) || shapes[name]?.fits(value) === false
    })
    .map(([name]) => name)
}

const described = (name: string) => (shapes[name] ? `${name}: ${shapes[name].is}` : name)

/** Stops a build for a real server that would take along what only fits the stand-in. */
export const realSettings = (): Plugin => ({
  name: 'real-settings',
  apply: 'build',
  configResolved({ env }) {
    const missing = missingSettings(env)
    if (!missing.length) return
    const text = `A real server needs values of its own for these settings, in .env.local:\n  ${missing.map(described).join('\n  ')}`
    // No stack: the fault is not in the code.
    throw Object.assign(new Error(text), { stack: text })
  },
})
